/*
 * Compares the text helpers with tables of inputs and expected results, most of them chosen on
 * either side of a point where the form changes. The language is global state, so tests whose
 * results depend on it set English first. Cutting a text to a label needs a real widget, because
 * the result depends on the room that the label has.
 */
#include "app/common/text/StringTools.h"

#include "engine/net/DesktopDevice.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/WidgetFixture.h"
#include "engine/widgets/localisation/Localisation.h"

#include <gmock/gmock.h>

namespace GameCore::StringTools {
namespace {

// Smaller units are dropped without rounding: 86,399 seconds are 23 h 59 min 59 s and show as 23h
// 59m, while 90,000 are one day and one hour. Below a minute there is only one unit, and negative
// durations count as zero.
TEST(StringToolsTest, ADurationShowsItsTwoLargestUnits) {
    Engine::Localisation::language("English");
    const std::map<int, std::string> cases{
        {-5, "0s"},
        {59, "59s"},
        {60, "1m 0s"},
        {3599, "59m 59s"},
        {3600, "1h 0m"},
        {86'399, "23h 59m"},
        {90'000, "1d 1h"}};
    for (const auto& [seconds, text] : cases) EXPECT_EQ(SecondsToCooldownLocalize(seconds), text);
}

// The three forms treat the remainder differently. The short one drops it, so 3570 seconds, or
// 59.5 minutes, show 59. The single unit rounds to the nearest and gives 60, but picks its unit
// before rounding, so it doesn't turn into one hour. The clock lets its hours run past 24 and is a
// single space for zero or less.
TEST(StringToolsTest, ADurationHasFormsThatDoNotFollowTheLanguage) {
    const struct {
        int seconds;
        std::string shortUnits, clock, oneUnit;
    } cases[] = {
        {-5, "0сек", " ", "0м"},
        {0, "0сек", " ", "0м"},
        {59, "59сек", "00:00:59", "1м"},
        {60, "1м", "00:01:00", "1м"},
        {3570, "59м", "00:59:30", "60м"},
        {5400, "1ч 30м", "01:30:00", "2ч"},
        {86'399, "23ч 59м", "23:59:59", "24ч"},
        {180'000, "50ч 0м", "50:00:00", "2д"},
    };
    for (const auto& [seconds, shortUnits, clock, oneUnit] : cases) {
        EXPECT_EQ(SecondsToCooldown(seconds), shortUnits);
        EXPECT_EQ(SecondsToCooldownExpanded(seconds), clock);
        EXPECT_EQ(SecondsToLongCooldown(seconds), oneUnit);
    }
}

// Numbers below 10,000, negative ones included, stay as they are. The full form picks its unit
// before rounding to two decimals, so 999,999 becomes 1000.00 K, and it still uses thousands for
// 1,250,000. The brief form cuts thousands off, giving 999, but rounds millions to one decimal, so
// 1.25 becomes 1.3.
TEST(StringToolsTest, LargeNumbersAreShownInThousandsAndMillions) {
    Engine::Localisation::language("English");
    const struct {
        int number;
        std::string full, brief;
    } cases[] = {
        {-12'345, "-12345", "-12345"},
        {9999, "9999", "9999"},
        {10'000, "10.00 K", "10К"},
        {12'345, "12.35 K", "12К"},
        {999'999, "1000.00 K", "999К"},
        {1'250'000, "1250.00 K", "1.3М"},
        {12'345'678, "12.35 M", "12.3М"},
    };
    for (const auto& [number, full, brief] : cases) {
        EXPECT_EQ(CookNumString(number), full);
        EXPECT_EQ(CookNumStringShort(number), brief);
    }
}

// Each form is named after a number that takes it. The last digit usually decides, so 21 goes with
// 1, but 11 to 19 go with 5. The three functions don't agree everywhere: the rows for -1, 0 and
// 111 record where they differ, so one can't simply replace another.
TEST(StringToolsTest, AWordTakesTheFormOfItsNumber) {
    const std::vector<std::string> forms{"1", "2", "5"};
    const struct {
        int number;
        std::string proper, sentence, verb;
    } cases[] = {
        {-1, "2", "5", "2"},
        {0, "5", "5", "2"},
        {1, "1", "1", "1"},
        {4, "2", "2", "2"},
        {5, "5", "5", "5"},
        {11, "5", "5", "5"},
        {19, "5", "5", "5"},
        {21, "1", "1", "1"},
        {25, "5", "5", "5"},
        {111, "5", "1", "5"},
        {122, "2", "2", "2"},
    };
    for (const auto& [number, proper, sentence, verb] : cases) {
        SCOPED_TRACE(number);
        EXPECT_EQ(GetProperNumeralString(number, "1", "2", "5"), proper);
        EXPECT_EQ(GetNumericSentense(number, "1", "2", "5"), sentence);
        EXPECT_EQ(GetNumericVerb(number, forms), verb);
    }
    // With only two forms the result is empty, even though the form for 1 is there.
    EXPECT_EQ(GetNumericVerb(1, std::span(forms).first(2)), "");
}

// A placeholder is one or more digits directly between braces, anywhere in the text. A space, a
// letter or a missing brace rules it out.
TEST(StringToolsTest, FindsPlaceholders) {
    for (const char* text : {"{0}", "a {{12} b", "{} {x1} {3}"}) EXPECT_TRUE(HasPlaceholder(text)) << text;
    for (const char* text : {"", "{}", "{1", "{x}", "0}", "{1 }"}) EXPECT_FALSE(HasPlaceholder(text)) << text;
}

TEST(StringToolsTest, FormatsNumbersColoursAndLineBreaks) {
    EXPECT_EQ(AddApostrophe("123"), "123");
    EXPECT_EQ(AddApostrophe("1234567"), "1'234'567");
    EXPECT_EQ(Round(1.25f, 1), 1.3f);
    EXPECT_EQ(Round(-1.28f, 1), -1.2f);
    EXPECT_EQ(TwoCharInt(9), "09");
    EXPECT_EQ(TwoCharInt(10), "10");
    // Channels are cut to whole numbers, not rounded: 0.5 * 255 is 127.5 and gives 7F, and 0.03 *
    // 255 is 7.65 and gives 07. The alpha is left out, and the flag adds the brackets of a colour
    // tag.
    EXPECT_EQ(GetColorHash({1, 0.5f, 0.03f, 0}, false), "FF7F07");
    EXPECT_EQ(GetColorHash(Engine::Color::Black, true), "[000000]");
    EXPECT_EQ(ReplaceBR("a[br][br]b"), "a\n\nb");
}

TEST(StringToolsTest, AnyPhoneButAnIPhoneCountsAsAndroid) {
    // GetPlatformName takes no argument, so constructing this device must be enough to make it the
    // current one. Its kind can then change between the two checks.
    struct Phone final : Engine::DesktopDevice {
        Engine::Platform platform() const override { return kind; }
        Engine::Platform kind = Engine::Platform::IPhone;
    } phone;
    EXPECT_EQ(GetPlatformName(), "iOS");
    phone.kind = Engine::Platform::Other;
    EXPECT_EQ(GetPlatformName(), "Android");
}

using CutStringForLabelTest = Engine::WidgetFixture;

TEST_F(CutStringForLabelTest, DropsWordsUntilTheTextFits) {
    // Only the first label has a size. The second sets no limit, so the same long text comes back
    // whole at the end.
    Show(R"(<Label name="fixed" size="160 40" text="own" /><Label name="free" text="own" />)");
    const auto label = The<Engine::TextLabel>("fixed");
    EXPECT_EQ(CutStringForLabel(*label, "a b"), "a b");
    EXPECT_EQ(CutStringForLabel(*label, "one two three four five"), "one two...");
    // The same two words are kept as without the tags, so colour tags take up no room.
    EXPECT_EQ(CutStringForLabel(*label, "[FF0000]one[-] two three four"), "[FF0000]one[-] two...");
    // A single word is never cut, even if it is too wide.
    EXPECT_EQ(CutStringForLabel(*label, "Incomprehensibilities"), "Incomprehensibilities");
    // Measuring other texts must leave the label's own text as it was.
    EXPECT_EQ(label->text(), "own");
    const std::string text = "one two three four five";
    EXPECT_EQ(CutStringForLabel(*The<Engine::TextLabel>("free"), text), text);
}

} // namespace
} // namespace GameCore::StringTools
