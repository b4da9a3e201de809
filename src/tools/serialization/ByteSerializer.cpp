/*
 * Packs values into strings of bytes and reads them back. Each Deserialize gets the whole buffer
 * and an offset, and returns the value with the offset just past it, so calls can be chained from
 * value to value. The reads all end in Take, which throws before a byte outside the buffer is
 * touched. Larger forms are built of smaller ones: lists and texts start with a 32-bit count, and
 * a Point is read as two floats.
 */
#include "tools/serialization/ByteSerializer.h"

#include "engine/core/text/Format.h"

#include <algorithm>
#include <bit>
#include <cstring>
#include <stdexcept>

namespace GameCore::Tools::Serialization {
namespace {

// On a big-endian host the copies below would send each number with its bytes reversed, and no
// error would show it.
static_assert(std::endian::native == std::endian::little, "numbers travel as they lie in memory");

/// Returns the bytes of `count` elements. The count is untrusted, so it is checked before it is multiplied.
std::string_view Take(std::string_view data, std::size_t offset, std::int64_t count, std::size_t size) {
    // For an offset past the end, the unsigned subtraction would wrap to a huge number.
    const std::size_t left = offset <= data.size() ? data.size() - offset : 0;
    // Dividing what is left can't overflow, as count * size could. With 10 bytes, offset 4 and
    // size 4, 6 bytes are left and 6 / 4 is 1, so a count of 2 is refused. The offset has its own
    // test because a count of 0 would pass even beyond the end.
    if (count < 0 || offset > data.size() || static_cast<std::uint64_t>(count) > left / size) {
        throw std::runtime_error(Engine::Format(
            "ByteSerializer: {0} elements of {1} bytes at offset {2} don't lie in {3} bytes",
            count,
            size,
            offset,
            data.size()));
    }
    return data.substr(offset, static_cast<std::size_t>(count) * size);
}

/// The elements that follow their 32-bit count.
std::string_view TakeCounted(std::string_view data, std::size_t offset, std::size_t size) {
    // The count itself is read with the same check, so a buffer that ends within it throws here.
    const auto [count, begin] = ByteSerializer<std::int32_t>::Deserialize(data, offset);
    return Take(data, begin, count, size);
}

std::string Counted(std::size_t count, std::string_view elements) {
    return ByteSerializer<std::int32_t>::Serialize(static_cast<std::int32_t>(count)).append(elements);
}

} // namespace

template <OneOf<std::uint8_t, std::int16_t, std::int32_t, std::uint32_t, std::int64_t, double> T>
std::string ByteSerializer<T>::Serialize(const T& value) {
    return {reinterpret_cast<const char*>(&value), sizeof value};
}

template <OneOf<std::uint8_t, std::int16_t, std::int32_t, std::uint32_t, std::int64_t, double> T>
Decoded<T> ByteSerializer<T>::Deserialize(std::string_view data, std::size_t offset) {
    T value;
    // Copied instead of read through a cast pointer, because the offset may leave the number
    // misaligned.
    std::memcpy(&value, Take(data, offset, 1, sizeof value).data(), sizeof value);
    return {value, offset + sizeof value};
}

// The member templates are defined in this .cpp, so each type of the OneOf list needs its
// instantiation here. A type added there without one fails to link where it is used.
template struct ByteSerializer<std::uint8_t>;
template struct ByteSerializer<std::int16_t>;
template struct ByteSerializer<std::int32_t>;
template struct ByteSerializer<std::uint32_t>;
template struct ByteSerializer<std::int64_t>;
template struct ByteSerializer<double>;

std::string ByteSerializer<bool>::Serialize(const bool& value) { return std::string(1, value ? 1 : 0); }

Decoded<bool> ByteSerializer<bool>::Deserialize(std::string_view data, std::size_t offset) {
    return {Take(data, offset, 1, 1)[0] != 0, offset + 1};
}

std::string ByteSerializer<float>::Serialize(const float& value) {
    // The cast keeps 16 bits, which hold -327.68 to 327.67. 1.25 travels as 125, but 400 is 40,000
    // hundredths, which wraps to -25,536 and arrives as -255.36.
    return ByteSerializer<std::int16_t>::Serialize(static_cast<std::int16_t>(Point::Serialize(value)));
}

Decoded<float> ByteSerializer<float>::Deserialize(std::string_view data, std::size_t offset) {
    const auto [hundredths, end] = ByteSerializer<std::int16_t>::Deserialize(data, offset);
    return {Point::Deserialize(hundredths), end};
}

std::string ByteSerializer<Point>::Serialize(const Point& value) {
    // Deserialize reads this back as two floats, so x must come first and each coordinate must
    // take 16 bits.
    const std::int16_t coordinates[] = {value.SerializeX(), value.SerializeY()};
    return {reinterpret_cast<const char*>(coordinates), sizeof coordinates};
}

Decoded<Point> ByteSerializer<Point>::Deserialize(std::string_view data, std::size_t offset) {
    const auto [x, middle] = ByteSerializer<float>::Deserialize(data, offset);
    const auto [y, end] = ByteSerializer<float>::Deserialize(data, middle);
    return {Point(x, y), end};
}

template <OneOf<std::uint8_t, std::int32_t> T>
std::string ByteSerializer<std::vector<T>>::Serialize(const std::vector<T>& value) {
    return Counted(value.size(), {reinterpret_cast<const char*>(value.data()), value.size() * sizeof(T)});
}

template <OneOf<std::uint8_t, std::int32_t> T>
Decoded<std::vector<T>>
ByteSerializer<std::vector<T>>::Deserialize(std::string_view data, std::size_t offset) {
    const std::string_view elements = TakeCounted(data, offset, sizeof(T));
    std::vector<T> value(elements.size() / sizeof(T));
    // The data pointer of an empty vector may be null, which memcpy doesn't allow even for 0
    // bytes.
    if (!value.empty()) std::memcpy(value.data(), elements.data(), elements.size());
    // The 4 is the size of the count: two int32 elements at offset 0 end at 4 + 8 = 12.
    return {std::move(value), offset + 4 + elements.size()};
}

template struct ByteSerializer<std::vector<std::uint8_t>>;
template struct ByteSerializer<std::vector<std::int32_t>>;

std::string ByteSerializer<std::string>::Serialize(const std::string& value) {
    std::string units;
    for (const char c : value) {
        const auto byte = static_cast<unsigned char>(c);
        // The bytes from 0x80 to 0xBF continue a UTF-8 character and match neither branch, so
        // "aé", which is 3 bytes, becomes "a?" with a count of 2.
        if (byte < 0x80) {
            units += c;
        } else if (byte >= 0xC0) { // begins a character; those of four bytes are two units in UTF-16
            units.append(byte >= 0xF0 ? 2 : 1, '?');
        }
    }
    return Counted(units.size(), units);
}

Decoded<std::string> ByteSerializer<std::string>::Deserialize(std::string_view data, std::size_t offset) {
    std::string units(TakeCounted(data, offset, 1));
    // Computed before units is moved into the result, after which its size can't be relied on.
    const std::size_t end = offset + 4 + units.size();
    // A lone byte beyond ASCII isn't valid UTF-8. Replacing it one for one keeps the length.
    std::ranges::replace_if(
        units, [](char c) { return static_cast<unsigned char>(c) >= 0x80; }, '?');
    return {std::move(units), end};
}

std::string ByteSerializer<Engine::Text>::Serialize(const Engine::Text& value) {
    return ByteSerializer<std::string>::Serialize(value.str());
}

Decoded<Engine::Text> ByteSerializer<Engine::Text>::Deserialize(std::string_view data, std::size_t offset) {
    auto [text, end] = ByteSerializer<std::string>::Deserialize(data, offset);
    return {std::move(text), end};
}

} // namespace GameCore::Tools::Serialization
