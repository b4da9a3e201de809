/*
 * Steps a tree of graphs and checks the order in which listeners run, also when graphs are
 * disposed, destroyed or updated again during a pass. The listeners add one letter each to a
 * shared string, which then spells the call order. The fixture clears that string before each pass
 * it starts, so a pass started directly on a graph adds to the earlier letters.
 */
#include "reactive/cells/CellsGraph.h"

#include <gtest/gtest.h>
#include <memory>
#include <string>

using namespace Quillmoss;

namespace {

struct Graphs : ::testing::Test {
    Subscription Listen(CellsGraph& graph, char name, int layer) {
        return graph.ListenLayerUpdate([this, name] { heard += name; }, layer);
    }
    std::string Update(CellsGraph& graph) {
        heard.clear();
        graph.Update();
        return heard;
    }

    std::string heard;
    CellsGraph root;
};

} // namespace

TEST_F(Graphs, AreSteppedByLayerThenByAge) {
    CellsGraph child(root), other(root);
    Listen(child, 'c', 2);
    Listen(other, 'o', 0);
    Listen(root, 'r', 0);
    Listen(child, 'd', 0);
    const Subscription first = Listen(root, 's', 2);
    // Layer 0 gives r, d, o and layer 2 gives s, c: the parent comes first, then the older child,
    // although o was the first to listen in layer 0.
    EXPECT_EQ(Update(root), "rdosc");
    first.Dispose();
    EXPECT_EQ(Update(root), "rdoc");
}

TEST_F(Graphs, StayOutOfAPassWithTheirChildren) {
    CellsGraph child(root), grandchild(child);
    bool takesPart = false;
    child.ParticipateInUpdateCondition = [&] { return takesPart; };
    grandchild.ParticipateInUpdateCondition = [] { return true; };
    Listen(child, 'c', 1);
    Listen(grandchild, 'g', 0);
    // The grandchild agrees to take part, but the refusal of its parent keeps it out.
    EXPECT_EQ(Update(root), "");
    takesPart = true;
    EXPECT_EQ(Update(root), "gc");
}

TEST_F(Graphs, RunALayerThatIsNewAboveThePassInTheNextOne) {
    bool added = false;
    root.ListenLayerUpdate(
        [&] {
            // Layer 3 lies above the highest layer in use when the pass began, so n waits for the
            // second pass.
            if (!std::exchange(added, true)) Listen(root, 'n', 3);
        },
        0);
    EXPECT_EQ(Update(root), "");
    EXPECT_EQ(Update(root), "n");
}

TEST_F(Graphs, EndAPassWhenAnotherOneHasRunInIt) {
    int passes = 0;
    root.ListenLayerUpdate(
        [&] {
            if (++passes == 1) root.Update();
        },
        0);
    Listen(root, 'b', 0);
    Listen(root, 'c', 1);
    // The inner pass gives b and c; the outer one then finishes layer 0 with the second b and does
    // not go on to layer 1.
    EXPECT_EQ(Update(root), "bcb");
}

TEST_F(Graphs, CanBeDisposedAndDestroyedInAnyOrder) {
    auto parent = std::make_unique<CellsGraph>();
    CellsGraph child(*parent);
    auto gone = std::make_unique<CellsGraph>(*parent);
    Listen(*parent, 'p', 0);
    Listen(child, 'c', 0);
    Listen(*gone, 'g', 0);
    gone = nullptr;
    EXPECT_EQ(Update(*parent), "pc");
    EXPECT_FALSE(child.WasDisposed());
    child.Dispose();
    EXPECT_TRUE(child.WasDisposed());
    EXPECT_FALSE(Listen(child, 'c', 0));
    EXPECT_EQ(Update(child), "");
    EXPECT_EQ(Update(*parent), "p");

    CellsGraph orphan(*parent);
    parent->ListenLayerUpdate([&] { parent = nullptr; }, 0);
    // The listener resets parent during the pass, so the graph is passed by a reference taken
    // beforehand.
    CellsGraph& dying = *parent;
    EXPECT_EQ(Update(dying), "p");
    EXPECT_EQ(Update(orphan), "");
}

TEST_F(Graphs, CanBeDisposedWhileAPassIsPrepared) {
    CellsGraph child(root), other(root);
    child.ParticipateInUpdateCondition = [&] {
        other.Dispose();
        return true;
    };
    Listen(child, 'c', 0);
    Listen(other, 'o', 0);
    EXPECT_EQ(Update(root), "c");
    root.Dispose();
    root.StartUpdateFromLayer(0);
    EXPECT_EQ(heard, "c");
}
