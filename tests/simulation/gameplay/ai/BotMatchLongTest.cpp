/*
 * Plays whole bot matches in bulk and judges them by their statistics. A FiveBots holds the match,
 * and constructing a MatchChronicle on it plays that match to its end, so the results can be read
 * straight afterwards. The tests look at the sum of events over many seeds, at the balance on each
 * map, and at whether a seed repeats its match.
 */
#include "simulation/gameplay/ai/FiveBots.h"
#include "simulation/gameplay/ai/MatchChronicle.h"

#include <algorithm>
#include <gmock/gmock.h>
#include <iostream>
#include <map>
#include <string>
#include <vector>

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
        // Summed over the seeds, since a single match need not show each kind of event.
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

TEST(BotMatches, AreBalancedOnEveryMap) {
    constexpr std::size_t matches = 60;
    for (const Data::Maps::Map map : EnumValues(Data::Maps::Map())) {
        SCOPED_TRACE(ToText(map));
        int escapes = 0;
        std::vector<float> minutes;
        for (std::uint64_t seed = 1; seed <= matches; ++seed) {
            SCOPED_TRACE(seed);
            FiveBots bots(map, seed);
            // Not const, because operator[] below inserts a zero when nobody escaped.
            MatchChronicle chronicle(bots);
            EXPECT_TRUE(bots.IsOver());
            EXPECT_THAT(chronicle.faults, ::testing::IsEmpty());
            escapes += chronicle.counts["escape"];
            minutes.push_back(bots.seconds() / 60);
        }
        std::ranges::sort(minutes);
        std::cout << ToText(map) << ": " << escapes << " of " << 4 * matches << " escape, median "
                  << minutes[matches / 2] << " min, longest " << minutes.back() << " min\n";
        // With 4 survivors in 60 matches, between 120 and 216 of 240 must escape.
        EXPECT_NEAR(escapes / (4.0 * matches), 0.7, 0.2);
        // Needs the sorted list: element 30 of 60 is the upper median, and must lie between 2.5
        // and 7.5 minutes.
        EXPECT_NEAR(minutes[matches / 2], 5, 2.5);
    }
}

TEST(BotMatches, TheSeedDecidesTheMatch) {
    const std::string story = StoryOf(7);
    // Playing seed 8 between the two runs of seed 7 also shows that one match leaves nothing
    // behind that alters the next.
    EXPECT_NE(StoryOf(8), story);
    EXPECT_EQ(StoryOf(7), story);
}

} // namespace
} // namespace GameCore::Testing
