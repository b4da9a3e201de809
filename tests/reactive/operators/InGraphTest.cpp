/*
 * Checks cells that collect their changes in a CellsGraph and tell them when Update makes a pass.
 * The fixture supplies two source cells, and its listeners append to one shared string, so a
 * comparison covers values, order and silence at once. The word in front of a number shows which
 * listener wrote it.
 */
#include "reactive/operators/InGraph.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Aggregates.h"

#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <string>

using namespace Quillmoss;

namespace {

struct InGraph : ::testing::Test {
    /// What listeners write down while something happens.
    std::string Hear(const std::function<void()>& happens) {
        heard.clear();
        happens();
        return heard;
    }
    auto Write(std::string who) {
        return [this, who](int v) { heard += who + std::to_string(v) + ' '; };
    }

    std::string heard;
    // Optional, so that a test can end the graph while cells made in it live on.
    std::optional<CellsGraph> graph{std::in_place};
    Cell<int> mine{1}, other{10};
};

} // namespace

TEST_F(InGraph, HearsAtMostOncePerPassWhatHasChangedSinceTheLast) {
    const auto sum = MergeInGraph(mine, *graph, other, std::plus());
    EXPECT_EQ(Hear([&] { sum->BindGraph(Write("graph")); }), "graph11 ");
    sum->ListenUpdates(Write("now"));
    EXPECT_EQ(
        Hear([&] {
            mine.value(2);
            other.value(20);
        }),
        "now12 now22 ");
    const auto pass = [&] { graph->Update(); };
    EXPECT_EQ(Hear(pass), "graph22 ");
    EXPECT_EQ(Hear(pass), "");
    // Going to 3 and back leaves the sum at 22, which the last pass has told already, so the next
    // pass has nothing to tell.
    mine.value(3);
    mine.value(2);
    EXPECT_EQ(Hear(pass), "");
}

TEST_F(InGraph, HearsOfACellAfterThoseWhomItIsComputedFrom) {
    // A pass of the parent also runs the child. Although far listens first, near is heard first
    // because far is computed from it: -2, then -2 + 10 = 8.
    CellsGraph child(*graph);
    const auto near = MapInGraph(mine, child, std::negate());
    const auto far = MergeInGraph(near, *graph, other, std::plus());
    far->ListenGraphUpdates(Write("far"));
    const Subscription first = near->ListenGraphUpdates(Write("near"));
    mine.value(2);
    EXPECT_EQ(Hear([&] { graph->Update(); }), "near-2 far8 ");
    first.Dispose();
    mine.value(3);
    EXPECT_EQ(Hear([&] { graph->Update(); }), "far7 ");
}

TEST_F(InGraph, StepsWhateverAnOperatorDerives) {
    Cell<bool> canUse{true}, isValid{true}, isInRange;
    const auto canTrigger = StepInGraph(MergeAllTrue(canUse, isValid, isInRange), *graph);
    canTrigger->ListenGraphUpdates(Write("trigger"));
    EXPECT_EQ(Hear([&] { isInRange.value(true); }), "");
    EXPECT_EQ(Hear([&] { graph->Update(); }), "trigger1 ");
}

TEST_F(InGraph, OutlivesItsGraph) {
    const auto negative = MapInGraph(mine, *graph, std::negate());
    const Subscription subscription = negative->ListenGraphUpdates(Write("graph"));
    negative->ListenUpdates(Write("now"));
    // From here the graph listener is silent, while BindGraph still hands over the present value
    // and immediate listeners go on. Disposing of the graph subscription afterwards must still
    // work.
    graph.reset();
    EXPECT_EQ(Hear([&] { negative->BindGraph(Write("late")); }), "late-1 ");
    EXPECT_EQ(Hear([&] { mine.value(2); }), "now-2 ");
    subscription.Dispose();
}

TEST_F(InGraph, MayEndItsGraphWhenItIsComputedForAListener) {
    auto own = std::make_unique<CellsGraph>();
    // The function ends the graph in the middle of a computation made for it. If it is called
    // again, own is already empty and the reset does nothing.
    const auto cell = MapInGraph(mine, *own, [&](int v) {
        own.reset();
        return v;
    });
    cell->ListenGraphUpdates(Write("graph"));
    EXPECT_EQ(Hear([&] { mine.value(2); }), "");
}
