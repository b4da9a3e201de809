#include "engine/pathfinding/GraphBaker.h"

#include "engine/pathfinding/GridPathfinder.h"
#include "engine/pathfinding/TextMap.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace Engine {
namespace {

TEST(GraphBaker, DrawsFloorsBlocksAndGates) {
    GraphBaker baker;
    baker.nodeSize = 1;
    baker.floors = {
        {{5, -0.5f, 3}, {10, 1, 6}},
        {{1.5f, 0.5f, 6}, {3, 1, 4}}, // a step higher, over a part of the first and beyond
    };
    baker.blocks = {
        {{3.2f, 1, 1}, {0.2f, 2, 2}},  // a wall, thinner than a node
        {{3.2f, 1, 5}, {0.2f, 2, 2}},  // on its other side
        {{7, 1, 3}, {4, 1, 0.1f}, 45}, // turned: towards the smaller z on the right
    };
    baker.gates = {{{3.2f, 1, 3}, {0.2f, 2, 2}}};

    GridPathfinder pathfinder(baker.Bake());
    EXPECT_EQ(TextMap::Draw(pathfinder.graph()), R"(
...#......
...#....#.
...C...#..
...C..#...
...#.#....
...#......
...#######
...#######
)");
    EXPECT_EQ(pathfinder.Nearest({9, 7, 1}).y, 0);
    EXPECT_EQ(pathfinder.Nearest({1, 7, 4.5f}).y, 1);
    EXPECT_THROW(GraphBaker().Bake(), std::logic_error);
}

TEST(GraphBaker, MakesTheSameGraphHoweverItsInputIsRounded) {
    const auto draw = [](float angle, float error) {
        GraphBaker baker;
        baker.floors = {{{4, 0, 4}, {8, 0, 8}}};
        baker.blocks = {{{4 + error, 1, 4 + error}, {2, 2, 1}, angle + error}}; // ends between two nodes
        return TextMap::Draw(baker.Bake());
    };
    for (const float angle : {0.0f, 90.0f, 180.0f, 270.0f}) {
        EXPECT_EQ(draw(angle, 1e-5f), draw(angle, 0)) << angle;
        EXPECT_EQ(draw(angle, -1e-5f), draw(angle, 0)) << angle;
    }
}

/// A wall across the map with a gate in it, which a match opens for good and a scene opens and closes.
TEST(GraphBaker, MakesGatesThatOpenForThoseWhoMayCross) {
    const Vector3 front = {8, 0, 3};
    const Vector3 behind = {8, 0, 13};
    const auto areConnected = [&](const GridGraph& graph, TagSet tags) {
        const WalkMap map(graph, tags);
        return map.area(graph.layout().NodeAt(front)) == map.area(graph.layout().NodeAt(behind));
    };
    for (const float width : {1.5f, 2.0f, 4.0f, 6.0f}) {
        for (const float thickness : {0.1f, 0.5f, 1.0f}) {
            for (const float shift : {0.0f, 0.1f, 0.25f, 0.4f}) {
                const Bounds gate = {{8 + shift, 1, 8 + shift}, {width, 2, thickness}};
                const float side = 16 - width; // each wall reaches out of the map
                GraphBaker baker;
                baker.floors = {{{8, 0, 8}, {16, 0, 16}}};
                for (const float direction : {-1.0f, 1.0f}) {
                    const float x = gate.center.x + direction * (width + side) / 2;
                    baker.blocks.push_back({{x, 1, gate.center.z}, {side, 2, thickness}});
                }
                baker.gates = {gate};
                SCOPED_TRACE(testing::Message() << width << " x " << thickness << ", shifted by " << shift);

                GridGraph match = baker.Bake();
                EXPECT_FALSE(areConnected(match, AllTags));
                // The box of a gate's record is half as large as the gate, and 1 more.
                match.OpenPassage({gate.center, {width / 2 + 1, 2, thickness / 2 + 1}}, 3);
                EXPECT_TRUE(areConnected(match, AllTags));
                EXPECT_FALSE(areConnected(match, 1));

                GridGraph scene = baker.Bake();
                scene.SetWalkable(gate.Expanded(0.3f), true);
                EXPECT_TRUE(areConnected(scene, AllTags));
                EXPECT_FALSE(areConnected(scene, 1));
                scene.SetWalkable(gate.Expanded(0.3f), false);
                EXPECT_FALSE(areConnected(scene, AllTags));
            }
        }
    }
}

} // namespace
} // namespace Engine
