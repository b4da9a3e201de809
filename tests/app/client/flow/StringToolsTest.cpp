/*
 * Pins down the exact text, number and map results of the string helpers.
 */
#include "app/client/flow/StringTools.h"

#include "engine/widgets/localisation/Localisation.h"

#include <gmock/gmock.h>

namespace GameCore::StringTools {
namespace {

TEST(StringToolsTest, ADurationShowsItsTwoLargestUnits) {
    // The expected unit letters are English.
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

TEST(StringToolsTest, FormatsNumbersAndLineBreaks) {
    EXPECT_EQ(AddApostrophe("123"), "123");
    EXPECT_EQ(AddApostrophe("1234567"), "1'234'567");
    EXPECT_EQ(Round(1.25f, 1), 1.3f);
    // Fits adding a half and cutting off the fraction: -12.8 + 0.5 is -12.3, hence -1.2.
    EXPECT_EQ(Round(-1.28f, 1), -1.2f);
    EXPECT_EQ(ReplaceBR("a[br][br]b"), "a\n\nb");
}

TEST(StringToolsTest, AReferrerKeepsTheFirstOfARepeatedKeyAndSkipsWhatIsMalformed) {
    const std::map<std::string, std::string> expected{{"google_id", "7"}, {"source", "ads"}, {"term", ""}};
    EXPECT_EQ(
        ParseReferrerString(
            "?google_id=7&utm_source=ads&x=1&&utm_source=mail&utm_term=&utm_medium=utm_medium=2"),
        expected);
}

} // namespace
} // namespace GameCore::StringTools
