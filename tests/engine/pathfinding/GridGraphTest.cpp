/*
 * Checks how a GridGraph changes after it was made: SetWalkable closes and reopens floor, and
 * OpenPassage turns a closed gate and the nodes around it into a way through. Results are compared
 * as drawings, and for the passage also as lengths and areas of a search.
 */
#include "engine/pathfinding/GridGraph.h"

#include "engine/pathfinding/GridSearch.h"
#include "engine/pathfinding/TextMap.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(GridGraph, ClosesAndOpensFloorButNoWalls) {
    const char* const open = R"(
......
.####.
......
)";
    GridGraph graph = TextMap(open).graph();
    const Bounds box = {{2, 0, 1.5f}, {1.8f, 9, 2.8f}}; // reaches into the nodes 1 and 2, in each row
    graph.SetWalkable(box, false);
    EXPECT_EQ(TextMap::Draw(graph), R"(
.CC...
.####.
.CC...
)");
    graph.SetWalkable(box, true);
    EXPECT_EQ(TextMap::Draw(graph), open);
    graph.SetWalkable({{100, 0, 100}, {9, 9, 9}}, false);
    EXPECT_EQ(TextMap::Draw(graph), open) << "outside";
}

TEST(GridGraph, OpensAPassageWithItsNeighbours) {
    const TextMap map(R"(
...b.....
.........
###CCC###
###CCC###
....a.#.c
)");
    GridGraph graph = map.graph();
    // From 3.5 to 5.5 and from 2.5 to 3.5: the nearest middles are those of the nodes 3 to 5 and 2 to 3.
    graph.OpenPassage({{4.5f, 0, 3}, {2, 1, 1}}, 3);
    EXPECT_EQ(TextMap::Draw(graph), R"(
.........
..GGGGG..
##GGGGG##
##GGGGG##
..GGGGG..
)");

    // The box covers the whole map of 9 x 5 nodes. The passage has to survive being closed and
    // opened again.
    const Bounds everything = {{4.5f, 0, 2.5f}, {9, 9, 5}};
    graph.SetWalkable(everything, false);
    graph.SetWalkable(everything, true);

    GridSearch search;
    const WalkMap walked(graph, AllTags);
    const auto length = [&](char from, char to) {
        search.Begin(walked, graph.layout().NodeAt(map.At(from)));
        search.Reach(graph.layout().NodeAt(map.At(to)));
        return search.length(graph.layout().NodeAt(map.At(to)));
    };
    // From a to b it is four rows and one column. Three straight steps and a usual diagonal one
    // would cost about 4.41.
    EXPECT_FLOAT_EQ(length('a', 'b'), 4) << "its diagonal steps cost 1";
    EXPECT_FLOAT_EQ(length('b', 'a'), 4);
    const auto area = [&](char place) { return walked.area(graph.layout().NodeAt(map.At(place))); };
    // The # between a and c is drawn as G by now, yet no step may lead from it to the floor on the
    // side of c.
    EXPECT_NE(area('a'), area('c')) << "the wall beside it got no hole";
}

} // namespace
} // namespace Engine
