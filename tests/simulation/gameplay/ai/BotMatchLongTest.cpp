#include "simulation/gameplay/ai/FiveBots.h"
#include "simulation/gameplay/ai/MatchChronicle.h"

#include <gmock/gmock.h>
#include <map>
#include <string>

namespace GameCore::Testing {
namespace {

std::string StoryOf(std::uint64_t seed) {
    FiveBots bots(seed);
    return MatchChronicle(bots).story;
}

TEST(BotMatches, AllEndAndTogetherShowTheWholeGame) {
    std::map<std::string, int> totals;
    for (std::uint64_t seed = 1; seed <= 20; ++seed) {
        SCOPED_TRACE(seed);
        FiveBots bots(seed);
        const MatchChronicle chronicle(bots);
        EXPECT_TRUE(bots.IsOver());
        EXPECT_THAT(chronicle.faults, ::testing::IsEmpty());
        for (const auto& [event, count] : chronicle.counts) totals[event] += count;
    }
    for (const char* event :
         {"repair",
          "explosion",
          "hit",
          "caging",
          "rescue",
          "healing",
          "item use",
          "broken door",
          "opened gate",
          "escape",
          "death"})
        EXPECT_GT(totals[event], 0) << event;
}

TEST(BotMatches, EndOnEveryMap) {
    for (const Data::Maps::Map map : EnumValues(Data::Maps::Map())) {
        int escapes = 0;
        for (std::uint64_t seed = 1; seed <= 30; ++seed) {
            SCOPED_TRACE(::testing::Message() << ToText(map) << ", seed " << seed);
            FiveBots bots(map, seed);
            MatchChronicle chronicle(bots);
            EXPECT_TRUE(bots.IsOver());
            EXPECT_THAT(chronicle.faults, ::testing::IsEmpty());
            escapes += chronicle.counts["escape"];
        }
        EXPECT_GT(escapes, 0) << ToText(map);
    }
}

TEST(BotMatches, TheSeedDecidesTheMatch) {
    const std::string story = StoryOf(7);
    EXPECT_NE(StoryOf(8), story);
    EXPECT_EQ(StoryOf(7), story);
}

} // namespace
} // namespace GameCore::Testing
