/*
 * Checks how long a derived cell lives when its function uses the object that owns it. A
 * DerivedCell member ends its cell together with the owner, so the captured pointer is not used
 * afterwards. A cell that others hold as well goes on working.
 */
#include "reactive/cells/DerivedCell.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/InGraph.h"
#include "reactive/operators/Map.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(DerivedCell, EndsWithTheObjectThatItsFunctionUses) {
    struct Player {
        Player(Cell<int>& speed, CellsGraph& graph)
            : doubled(Map(speed, [this](int s) { return factor * s; })),
              stepped(MapInGraph(speed, graph, [this](int s) { return factor * s; })) {}
        int factor = 2;
        DerivedCell<int> doubled, stepped;
    };
    Cell<int> speed(1);
    CellsGraph graph;
    auto player = std::make_unique<Player>(speed, graph);
    const auto next = Map(player->doubled, [](int v) { return v + 1; });
    std::vector<int> heard;
    const auto hear = [&](int v) { heard.push_back(v); };
    // Listens before the derived cells do, so at 3 the player is gone before they would react.
    // Heard are 2 from Bind, then 4 and 5 from speed 2.
    speed.ListenUpdates([&](int v) {
        if (v == 3) player = nullptr;
    });
    player->doubled->Bind(hear);
    player->stepped->ListenGraphUpdates(hear);
    next->ListenUpdates(hear);
    for (int v = 2; v < 6; ++v) speed.value(v);
    graph.Update();
    EXPECT_THAT(heard, ElementsAre(2, 4, 5));
    // The ended source reads as 0, and 0 + 1 gives 1.
    EXPECT_EQ(next->value(), 1);
}

TEST(DerivedCell, LeavesTheCellsOfOthersAlone) {
    Cell<int> speed(1);
    const auto theirs = Map(speed, [](int s) { return 2 * s; });
    { const DerivedCell<int> member = std::shared_ptr(theirs); }
    speed.value(2);
    EXPECT_EQ(theirs->value(), 4);
}
