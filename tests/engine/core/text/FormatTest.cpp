/*
 * Checks how values become text and how Format puts them into placeholders. ToText takes built-in
 * types, wrappers such as optional and shared_ptr, tuples, and types that bring a ToText of their
 * own; the types below stand for the ways to do that. Format then adds number forms, widths and
 * escaped braces, and throws for a format it can't follow.
 */
#include "engine/core/text/Format.h"

#include "engine/core/text/Text.h"

#include <cmath>
#include <cstdint>
#include <gtest/gtest.h>
#include <limits>
#include <memory>
#include <optional>
#include <stdexcept>
#include <tuple>
#include <vector>

namespace Game {

struct Point {
    float x, y;
};
// Lies in the namespace of Point, where argument-dependent lookup finds it from within Engine.
std::string ToText(const Point& point) { return Engine::Format("({0}; {1})", point.x, point.y); }

// Has no ToText of its own and is written by the one for its base.
struct Marker : Point {};

// Has no ToText, so its number is written, and as digits although the underlying type is a
// character type.
enum class Side : std::uint8_t { Left = 3 };
enum class Role { Maniac };
const char* ToText(Role) { return "Maniac"; }

struct Silent {};

} // namespace Game

namespace Engine {

struct Version {
    int major;
    // A friend defined inside the class is visible to argument-dependent lookup alone.
    friend std::string ToText(const Version& version) { return Format("v{0}", version.major); }
};

namespace {

TEST(ToText, GivesEveryValueItsText) {
    EXPECT_EQ(ToText(true), "True");
    EXPECT_EQ(ToText('x'), "x");
    EXPECT_EQ(ToText(std::uint8_t{65}), "65");
    // The smallest value has no positive counterpart, so negating it first would overflow.
    EXPECT_EQ(ToText(std::numeric_limits<std::int64_t>::min()), "-9223372036854775808");
    EXPECT_EQ(ToText(std::numeric_limits<std::uint64_t>::max()), "18446744073709551615");

    EXPECT_EQ(ToText(Game::Side::Left), "3");
    EXPECT_EQ(ToText(Game::Role::Maniac), "Maniac");
    EXPECT_EQ(ToText(Game::Marker{{0.5f, -2}}), "(0.5; -2)");
    EXPECT_EQ(ToText(Version{7}), "v7");
    EXPECT_EQ(ToText(std::tuple(1, 2)), "(1, 2)");
    // The absent text leaves its place empty but keeps the comma, and the pointer is written as
    // what it points to.
    EXPECT_EQ(ToText(std::tuple(Text(), std::make_shared<int>(2), "c")), "(, 2, c)");
    static_assert(!Textual<std::tuple<int, Game::Silent>>);
    // A function pointer converts to bool, so it would be written as "True" if conversions were
    // let through.
    static_assert(!Textual<Game::Silent> && !Textual<std::vector<int>> && !Textual<void (*)()>);
}

TEST(ToText, OfSomethingAbsentIsEmpty) {
    const char* none = nullptr;
    EXPECT_EQ(ToText(none), "");
    EXPECT_EQ(ToText(nullptr), "");
    EXPECT_EQ(ToText(Text()), "");
    EXPECT_EQ(ToText(std::optional<int>()), "");
    EXPECT_EQ(ToText(std::shared_ptr<Game::Point>()), "");

    EXPECT_EQ(ToText(Text("abc")), "abc");
    // A zero that is present differs from an absent one.
    EXPECT_EQ(ToText(std::optional(0)), "0");
    EXPECT_EQ(ToText(std::make_shared<Game::Point>()), "(0; 0)");
}

TEST(ToText, WritesFractionsInTheirShortestExactDigits) {
    EXPECT_EQ(ToText(0.1f), "0.1");
    EXPECT_EQ(ToText(0.1), "0.1");
    // Widening keeps the float's exact value, which needs more digits to tell it from neighbouring
    // doubles.
    EXPECT_EQ(ToText(static_cast<double>(0.1f)), "0.10000000149011612");
    EXPECT_EQ(ToText(149.0f), "149");
    EXPECT_EQ(ToText(10'000'000.0f), "10000000");
    EXPECT_EQ(ToText(-0.00025), "-0.00025");
    EXPECT_EQ(ToText(-0.0), "0");
    EXPECT_EQ(ToText(1e15), "1e+15");
    EXPECT_EQ(ToText(-1.5e-7), "-1.5e-07");
    EXPECT_EQ(ToText(std::numeric_limits<float>::infinity()), "Infinity");
    EXPECT_EQ(ToText(std::nan("")), "NaN");
}

TEST(Format, WritesNumbersInTheirForm) {
    // Halves round away from zero, judged by the decimal digits as written: 1.005 is stored
    // slightly below that, yet gives 1.01. A result of zero loses its minus sign. Hex digits of
    // negative numbers follow the width of the type, so -1 gives FF for 8 bits and FFFFFFFF for
    // 32. Text and NaN ignore the form.
    const struct {
        FormatArgument number;
        const char* form;
        const char* text;
    } cases[] = {
        {59.995, "F", "60.00"},
        {0.125, "F2", "0.13"},
        {1.005, "F2", "1.01"},
        {-2.5, "F0", "-3"},
        {-0.001, "F2", "0.00"},
        {0.05f, "F1", "0.1"},
        {7, "F1", "7.0"},
        {1e17, "F1", "100000000000000000.0"},
        {5, "00", "05"},
        {125, "00", "125"},
        {-5, "00", "-05"},
        {12.345, "#.00", "12.35"},
        {0.5, "#.00", ".50"},
        {999.96, "#.0", "1000.0"},
        {2.5, "0.0#", "2.5"},
        {0, "#", ""},
        {1490, "#,0", "1,490"},
        {1234567, "#,0", "1,234,567"},
        {999, "#,0", "999"},
        {7, "D2", "07"},
        {-7, "D2", "-07"},
        {10, "X", "A"},
        {10, "X2", "0A"},
        {171, "x4", "00ab"},
        {std::int8_t{-1}, "X", "FF"},
        {-1, "X2", "FFFFFFFF"},
        {std::nan(""), "F2", "NaN"},
        {"text", "F2", "text"},
    };
    for (const auto& c : cases) EXPECT_EQ(c.number.ToText(c.form), c.text) << c.form;
}

TEST(Format, FillsPlaceholdersByIndexAndWidth) {
    EXPECT_EQ(Format("{1}-{0}-{1}", 1, "b"), "b-1-b");
    // A negative width pads on the right. A width that is too small never cuts the text.
    EXPECT_EQ(Format("{0, -5}|{0,5}|{0,2}|", "abc"), "abc  |  abc|abc|");
    EXPECT_EQ(Format("{0,-4}|{0, 4:00}|", 7), "7   |  07|");
    // Width counts characters and not bytes: these two letters take four bytes in UTF-8, and still
    // get two blanks.
    EXPECT_EQ(Format("{0,4}|", "чё"), "  чё|");
    // Doubled braces stand for one. In the middle group the outer pairs become braces around the
    // value 3.
    EXPECT_EQ(Format("{{0}} {{{0}}} 100%", 3), "{0} {3} 100%");
    EXPECT_EQ(Format(""), "");
}

TEST(Format, TakesAListMadeAtRunTime) {
    std::vector<FormatArgument> arguments;
    // Each string is a temporary that is gone before Format runs, so the argument has to keep the
    // text itself.
    for (int i = 0; i < 3; ++i) arguments.emplace_back(std::string(40, static_cast<char>('a' + i)));
    EXPECT_EQ(Format("{2}", arguments), std::string(40, 'c'));
}

TEST(Format, TellsWhatIsWrong) {
    try {
        Format("{0} of {1}", 5);
        FAIL();
    } catch (const std::invalid_argument& error) {
        // The message quotes the whole format and the placeholder at fault, so the faulty call can
        // be found from a log.
        EXPECT_STREQ(error.what(), "The format \"{0} of {1}\" asks for {1}, but has only 1 argument(s)");
    }
    // These are unclosed or unopened braces, bad indexes, a missing or excessive width, and
    // unknown forms.
    for (const char* format : {"{0", "0}", "{}", "{a}", "{-1}", "{0,}", "{0,99999}", "{0:Q}", "{0:F2x}"})
        EXPECT_THROW(Format(format, 5), std::invalid_argument) << format;
    // Hex is for whole numbers only.
    EXPECT_THROW(Format("{0:X}", 0.5), std::invalid_argument);
}

} // namespace
} // namespace Engine
