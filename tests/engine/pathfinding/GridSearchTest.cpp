/*
 * Compares GridSearch and the areas of WalkMap with the lengths that RandomMap works out by
 * itself, for each pair of nodes on 300 small random maps.
 */
#include "engine/pathfinding/GridSearch.h"

#include "engine/pathfinding/RandomMap.h"

#include <cmath>
#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(GridSearch, FindsWaysAsShortAsATryOfAllSteps) {
    Random random(1);
    GridSearch search;
    int ways = 0;
    for (int round = 0; round < 300; ++round) {
        const RandomMap map(random);
        for (const TagSet tags : {TagSet{1}, AllTags}) {
            const WalkMap walked(map.graph, tags);
            const int start = random.Next(map.graph.layout().nodeCount());
            // Equal areas are taken below to mean that a way exists, which isn't asked of area 0.
            if (walked.area(start) == 0) continue;
            const std::vector<float> lengths = map.Lengths(start, tags);
            for (int end = 0; end < map.graph.layout().nodeCount(); ++end) {
                const bool reachable = std::isfinite(lengths[end]);
                ASSERT_EQ(walked.area(end) == walked.area(start), reachable) << "round " << round;
                if (!reachable) continue;
                // One search serves all rounds, so Begin must leave nothing over from the last.
                search.Begin(walked, start);
                search.Reach(end);
                ASSERT_NEAR(search.length(end), lengths[end], 1e-3f) << "round " << round;
                ++ways;
            }
        }
    }
    // Guards against maps on which hardly anything was compared.
    EXPECT_GT(ways, 10'000);
}

} // namespace
} // namespace Engine
