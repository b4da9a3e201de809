/*
 * Tests the byte forms of values in both directions, and then feeds random bytes to the readers.
 * Numbers are written with the lowest byte first; strings and vectors begin with a count of four
 * bytes. Floats shrink to 16-bit hundredths and strings to ASCII, so some values come back
 * changed. A reader takes the data and an offset, and returns the value with the offset after it.
 */
#include "tools/serialization/ByteSerializer.h"

#include "engine/core/Random.h"

#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <stdexcept>

namespace GameCore::Tools::Serialization {
namespace {

using namespace std::string_literals;

enum class Colour { Red, Blue };

/// A type with a byte form of its own, as record classes have.
struct Name {
    std::string text;
    bool operator==(const Name&) const = default;
};

} // namespace

// Has to stand in the namespace of the template that it specialises, outside the unnamed one, and
// before the first use with Name.
template <>
struct ByteSerializer<Name> {
    static std::string Serialize(const Name& name) { return name.text; }
    static Decoded<Name> Deserialize(std::string_view data, std::size_t offset) {
        return {{std::string(data)}, offset};
    }
};

namespace {

/// `back` is what the bytes give when they don't hold the whole value.
template <class T>
void ExpectForm(const T& value, const std::string& bytes, const std::optional<T>& back = {}) {
    SCOPED_TRACE(testing::PrintToString(bytes));
    EXPECT_EQ(ByteSerializer<T>::Serialize(value), bytes);

    // The bytes around the value show that reading starts at the offset and stops right after the
    // value.
    const auto [decoded, newOffset] = ByteSerializer<T>::Deserialize("ab" + bytes + "c", 2);
    EXPECT_EQ(decoded, back.value_or(value));
    EXPECT_EQ(newOffset, 2 + bytes.size());
}

TEST(ByteSerializer, KeepsTheFormOfEveryType) {
    ExpectForm<std::uint8_t>(200, "\xC8");
    ExpectForm(true, "\1");
    // The suffix s keeps the zero byte, at which a plain literal would end.
    ExpectForm(false, "\0"s);
    ExpectForm<std::int16_t>(-2, "\xFE\xFF");
    ExpectForm<std::int32_t>(1, "\1\0\0\0"s);
    ExpectForm<std::uint32_t>(0xFFFFFFFE, "\xFE\xFF\xFF\xFF");
    ExpectForm<std::int64_t>(-2, "\xFE\xFF\xFF\xFF\xFF\xFF\xFF\xFF");
    ExpectForm(1.5, "\0\0\0\0\0\0\xF8\x3F"s);

    ExpectForm(1.5f, "\x96\0"s);
    ExpectForm(-0.01f, "\xFF\xFF");
    ExpectForm(327.67f, "\xFF\x7F");
    ExpectForm(327.68f, "\0\x80"s, {-327.68f});
    // 400 is 40000 hundredths, which wrap to 40000 - 65536 = -25536 and so return as -255.36.
    ExpectForm(400.0f, "\x40\x9C", {-255.36f});
    // 0.53f lies just below 0.53, so its hundredths are cut to 52.
    ExpectForm(0.53f, "\x34\0"s, {0.52f});
    ExpectForm(Point::Empty.x, "\0\0"s, {0.0f});
    ExpectForm(Point(1.5f, -2), "\x96\0\x38\xFF"s);
    ExpectForm(Point(3, -0.1f), "\x2C\1\xF6\xFF");

    ExpectForm<std::vector<std::uint8_t>>({}, "\0\0\0\0"s);
    ExpectForm<std::vector<std::uint8_t>>({7, 255}, "\2\0\0\0\7\xFF"s);
    ExpectForm<std::vector<std::int32_t>>({1, -2}, "\2\0\0\0\1\0\0\0\xFE\xFF\xFF\xFF"s);

    ExpectForm("abc"s, "\3\0\0\0abc"s);
    ExpectForm(""s, "\0\0\0\0"s);
    ExpectForm("é"s, "\1\0\0\0?"s, {"?"s});
    // € gives one "?", but 😀, a surrogate pair in UTF-16, gives two.
    ExpectForm("a€😀b"s, "\5\0\0\0a???b"s, {"a???b"s});
    ExpectForm(Engine::Text("abc"), "\3\0\0\0abc"s);
    ExpectForm(Engine::Text(), "\0\0\0\0"s, {Engine::Text("")});

    // This enum has no byte form: nothing is written, and reading gives the value 0.
    ExpectForm(Colour::Blue, "", {Colour::Red});
    EXPECT_EQ(ByteSerializer<Name>::Serialize({"own"}), "own");
    EXPECT_EQ(ByteSerializer<Name>::Deserialize("own", 0).value, Name{"own"});
}

TEST(ByteSerializer, ReadsWhatItWouldNotWrite) {
    EXPECT_TRUE(ByteSerializer<bool>::Deserialize("\2", 0).value);
    EXPECT_EQ(ByteSerializer<std::string>::Deserialize("\2\0\0\0a\xE9"s, 0).value, "a?");
}

/// Feeds random bytes, in a block of exactly their size for the sanitizer to guard.
template <class T>
void Fuzz(std::size_t elementSize) {
    Engine::Random random(1);
    int decoded = 0;
    for (int run = 0; run < 2000; ++run) {
        const std::size_t size = static_cast<std::size_t>(random.Next(24));
        const auto block = std::make_unique<char[]>(size);
        for (std::size_t i = 0; i < size; ++i) {
            // Mostly zeros, so that counts come out small.
            block[i] = random.Next(3) ? '\0' : static_cast<char>(random.Next(256));
        }
        // Every 50th offset is so large that adding a length wraps: SIZE_MAX - 1 + 4 is 2, which a
        // plain check of the sum would let pass.
        const std::size_t offset = run % 50 ? static_cast<std::size_t>(random.Next(26)) : SIZE_MAX - 1;
        try {
            const auto result = ByteSerializer<T>::Deserialize({block.get(), size}, offset);
            ASSERT_LE(result.newOffset, size);
            ASSERT_GE(result.newOffset, offset + elementSize);
            ++decoded;
        } catch (const std::runtime_error&) {
        }
    }
    // A reader that refuses everything would get through the loop, but not past this.
    EXPECT_GT(decoded, 100);
}

TEST(ByteSerializer, NeverReadsBeyondItsInput) {
    Fuzz<std::uint8_t>(1);
    Fuzz<bool>(1);
    Fuzz<std::int16_t>(2);
    Fuzz<std::int32_t>(4);
    Fuzz<std::uint32_t>(4);
    Fuzz<std::int64_t>(8);
    Fuzz<double>(8);
    Fuzz<float>(2);
    Fuzz<Point>(4);
    Fuzz<std::vector<std::uint8_t>>(4);
    Fuzz<std::vector<std::int32_t>>(4);
    Fuzz<std::string>(4);
    Fuzz<Engine::Text>(4);

    EXPECT_THROW(
        ByteSerializer<std::vector<std::int32_t>>::Deserialize("\xFF\xFF\xFF\xFF", 0), std::runtime_error);
    // 0x40000000 elements of 4 bytes make 2^32 bytes, which is 0 in 32 bits, so the check must not
    // rest on such a product.
    EXPECT_THROW(
        ByteSerializer<std::vector<std::int32_t>>::Deserialize("\0\0\0\x40"s, 0), std::runtime_error);
}

} // namespace
} // namespace GameCore::Tools::Serialization
