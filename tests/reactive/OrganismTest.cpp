/*
 * Compares written diaries to check how organisms wake, spread, fall asleep, find their carriers
 * and end their subscriptions. Creatures append their name to one string owned by the fixture,
 * with "!" on waking, "+" after spreading and "-" on falling asleep, so an expected text fixes the
 * order as well as the events. The fixture puts a tree and a bird in a forest and a beetle in the
 * tree, but wakes nothing: a test calls Arise itself and wraps the step it examines in Hear.
 */
#include "reactive/Organism.h"

#include "reactive/cells/Cell.h"

#include <gtest/gtest.h>
#include <memory>
#include <string>
#include <utility>
#include <vector>

using namespace Quillmoss;

namespace {

/// Writes down what befalls it.
template <class Base>
struct Creature : Base {
    Creature(std::string& diary, std::string ownName) : heard(diary), name(std::move(ownName)) {
        // Subscribed on construction, so this entry comes before whatever a test's own listener on
        // the same creature writes, as in "tree- silent ".
        this->fellAsleep().Listen([this] { heard += name + "- "; });
    }
    void WakeUp() override {
        heard += name + "! ";
        Base::WakeUp();
    }
    void Spread() override {
        // The base goes first here, unlike in WakeUp, so members write their plus before their
        // carrier does: "beetle+ tree+".
        Base::Spread();
        heard += name + "+ ";
    }
    void RegisterChildren() override {
        for (const auto& member : members) this->Put(member);
    }

    std::string& heard;
    const std::string name;
    std::vector<std::shared_ptr<IOrganism<>>> members;
};

using Forest = Creature<Root<IOrganism<>, IRoot>>;
using Tree = Creature<Organism<Forest, Forest>>;
using Bird = Creature<Astray<Forest>>;
using Beetle = Creature<Blind<Tree>>;

struct Organisms : ::testing::Test {
    Organisms() {
        // The null is put like any other member, and the expected texts show no trace of it.
        forest->members = {tree, nullptr, bird};
        tree->members = {beetle};
    }
    /// What they write down while something happens.
    template <class F>
    std::string Hear(F happens) {
        heard.clear();
        happens();
        return heard;
    }

    // Declared before the creatures, which keep a reference to it, so that it is destroyed after
    // them.
    std::string heard;
    std::shared_ptr<Forest> forest = std::make_shared<Forest>(heard, "forest");
    std::shared_ptr<Tree> tree = std::make_shared<Tree>(heard, "tree");
    std::shared_ptr<Bird> bird = std::make_shared<Bird>(heard, "bird");
    std::shared_ptr<Beetle> beetle = std::make_shared<Beetle>(heard, "beetle");
};

} // namespace

TEST_F(Organisms, LiveAndFallAsleepWithAllThatLiveInThem) {
    EXPECT_EQ(
        Hear([&] { Arise(forest, nullptr, nullptr); }),
        "forest! tree! beetle! bird! beetle+ tree+ bird+ forest+ ");
    EXPECT_TRUE(beetle->isAlive());
    EXPECT_EQ(Hear([&] { forest->ToSleep(); }), "forest- tree- beetle- bird- ");
    EXPECT_FALSE(beetle->isAlive());
    EXPECT_EQ(Hear([&] { forest->ToSleep(); }), "");
}

TEST_F(Organisms, KnowWhereTheyLive) {
    Arise(forest, nullptr, nullptr);
    EXPECT_EQ(tree->carrier(), forest);
    EXPECT_EQ(beetle->carrier(), tree);
    EXPECT_EQ(beetle->root(), forest);
    EXPECT_EQ(beetle->ReachCarrier<Forest>(), forest);
    EXPECT_EQ(beetle->ReachCarrier<Bird>(), nullptr);

    struct Swarm : Tree {
        using Tree::notACarrier;
        using Tree::Tree;
    };
    const auto swarm = std::make_shared<Swarm>(heard, "swarm");
    // With this set, members look past the swarm for their carrier: the bird finds the forest in
    // which the swarm arose.
    swarm->notACarrier = true;
    swarm->members = {bird, beetle};
    Arise(swarm, forest, forest);
    EXPECT_EQ(bird->carrier(), forest);
    EXPECT_EQ(beetle->carrier(), nullptr); // a forest is no tree

    // Drops the last owner of the forest, which shows that the bird's link to its carrier doesn't
    // keep that carrier alive.
    forest = nullptr;
    EXPECT_EQ(bird->carrier(), nullptr);
}

TEST_F(Organisms, ComeAndGo) {
    Arise(forest, nullptr, nullptr);
    forest->Take(beetle);
    EXPECT_EQ(Hear([&] { forest->Take(bird); }), "bird- ");
    forest->Put(beetle);
    EXPECT_EQ(Hear([&] { forest->Take(beetle); }), "beetle- ");
    forest->Put(std::make_shared<Bird>(heard, "guest"));
    // Arising again registers children from this list, so the tree and the guest that was put by
    // hand are gone from the text.
    forest->members = {bird};
    EXPECT_EQ(Hear([&] { Arise(forest, nullptr, nullptr); }), "forest! bird! bird+ forest+ ");
}

TEST_F(Organisms, EndTheirSubscriptionsWhenAllHaveFallenAsleep) {
    Cell<int> wind{1};
    Stream<int> lightning;
    const auto write = [this](int v) { heard += std::to_string(v) + ' '; };
    EXPECT_EQ(Hear([&] { BindWith(*tree, wind, write); }), "1 ");
    tree->DisposeWhenAsleep(lightning.Listen(write));
    // Sends while the tree is already falling asleep. The 2 is still heard, so the tree's
    // subscriptions last until its members have fallen asleep too.
    beetle->fellAsleep().Listen([&] { lightning.Send(2); });
    // Must leave the subscriptions alone, or the 3 below would not be heard.
    tree->ToSleep(); // it isn't awake
    Arise(tree, nullptr, nullptr);
    EXPECT_EQ(Hear([&] { wind.value(3); }), "3 ");
    EXPECT_EQ(Hear([&] { tree->ToSleep(); }), "tree- beetle- 2 ");
    EXPECT_EQ(Hear([&] { wind.value(4); }), "");
}

TEST_F(Organisms, EndTheirSubscriptionsEarlierWhenAsked) {
    Stream<int> lightning;
    ReactOn(*tree, lightning, [this] { heard += "flash "; });
    tree->fellAsleep().Listen([this] { heard += tree->silentDeath() ? "silent " : "loud "; });
    Arise(tree, nullptr, nullptr);
    EXPECT_EQ(Hear([&] { lightning.Send(1); }), "flash ");
    tree->DisconnectTails();
    EXPECT_EQ(Hear([&] { lightning.Send(2); }), "");
    EXPECT_FALSE(tree->silentDeath());
    tree->silentDeath(true);
    EXPECT_EQ(Hear([&] { tree->ToSleep(); }), "tree- silent beetle- ");
}

TEST_F(Organisms, MayBeDestroyedWhileAlive) {
    Cell<int> wind{1};
    const auto leaf = std::make_shared<HierarchyLeaf<Tree, Forest>>();
    tree->members.push_back(leaf);
    // Listens before the binding below does, so the tree is gone when that binding's turn comes,
    // and its raw pointer must not be used any more.
    wind.OnChanged([&] { tree = nullptr; });
    BindWith(*tree, wind, [tree = tree.get()] { tree->heard += tree->name; });
    Arise(tree, nullptr, nullptr);
    EXPECT_EQ(leaf->carrier(), tree);
    // The forest's list is the other owner of the tree; without this, the listener's reset would
    // not destroy it.
    forest->members.clear();
    EXPECT_EQ(Hear([&] { wind.value(2); }), "");
    EXPECT_EQ(leaf->carrier(), nullptr);
}

TEST_F(Organisms, FallAsleepToTheEndWhenNobodyHoldsThemAnyMore) {
    Arise(tree, nullptr, nullptr);
    forest->members.clear();
    // Drops the last owner in the middle of ToSleep, before the beetle has had its turn; the
    // beetle must still be told.
    tree->fellAsleep().Listen([&] { tree = nullptr; });
    EXPECT_EQ(Hear([&] { tree->ToSleep(); }), "tree- beetle- ");
    EXPECT_EQ(tree, nullptr);
}
