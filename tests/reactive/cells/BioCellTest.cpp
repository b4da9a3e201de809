/*
 * Checks a cell that holds an organism and ties its life to the cell's own. The cell wakes what is
 * put into it while it is awake itself, puts to sleep what is replaced, and becomes empty when the
 * organism falls asleep by itself. The tests build a small tree of a root with two such cells, and
 * Arise on the root wakes everything below it. Several tests change the cell from within its own
 * notifications, where the outermost write has to win.
 */
#include "reactive/cells/BioCell.h"

#include "reactive/Organism.h"

#include <gtest/gtest.h>
#include <memory>
#include <string>

using namespace Quillmoss;

namespace {

struct Camp : Root<IOrganism<>, IRoot> {
    void RegisterChildren() override {
        // The cells have to be put in here to wake and sleep together with the camp.
        Put(guest);
        Put(other);
    }
    struct Guest;
    const std::shared_ptr<BioCell<Guest>> guest = std::make_shared<BioCell<Guest>>();
    const std::shared_ptr<BioCell<Guest>> other = std::make_shared<BioCell<Guest>>();
};
struct Camp::Guest : Organism<Camp, Camp> {
    void RegisterChildren() override {}
    std::string name;
};
using Guest = Camp::Guest;

// A guest is written as its bare name, which is why a cell that holds Ann gives {"v":"Ann"}.
void to_json(Engine::Json& node, const Guest& guest) { node = guest.name; }
void from_json(const Engine::Json& node, Guest& guest) { node.get_to(guest.name); }

struct BioCells : ::testing::Test {
    const std::shared_ptr<Camp> camp = std::make_shared<Camp>();
    // Refers into the camp, which therefore has to be declared first.
    BioCell<Guest>& cell = *camp->guest;
    const std::shared_ptr<Guest> ann = std::make_shared<Guest>(), bob = std::make_shared<Guest>();
};

} // namespace

TEST_F(BioCells, ShareTheirLifeWithWhatTheyHold) {
    cell.value(ann);
    // The camp hasn't arisen yet, so being put into the cell doesn't wake the guest.
    EXPECT_FALSE(ann->isAlive());
    Arise(camp, nullptr, nullptr);
    EXPECT_TRUE(ann->isAlive());
    EXPECT_EQ(ann->carrier(), camp);

    bool wasAwake = false;
    // Notes whether the new guest is already awake when listeners hear of it. They may rely on
    // that.
    cell.ListenUpdates([&](const auto& guest) { wasAwake = guest && guest->isAlive(); });
    cell.value(bob);
    EXPECT_TRUE(wasAwake);
    EXPECT_FALSE(ann->isAlive());
    EXPECT_EQ(bob->root(), camp);

    int slept = 0;
    cell.fellAsleep().Listen([&] { ++slept; });
    camp->ToSleep();
    EXPECT_FALSE(bob->isAlive());
    EXPECT_FALSE(cell.isAlive());
    EXPECT_EQ(slept, 1);
    // Sleep that comes from above leaves the guest in the cell, unlike a guest that falls asleep
    // by itself.
    EXPECT_EQ(cell.innerVal(), bob);
}

TEST_F(BioCells, AreEmptyWhenWhatTheyHoldFallsAsleepByItself) {
    cell.value(ann);
    Arise(camp, nullptr, nullptr);
    cell.value(bob);
    // Ann was replaced and is no longer the cell's concern, so her sleep must not empty the cell
    // that now holds Bob.
    ann->ToSleep();
    EXPECT_EQ(cell.value(), bob);
    bob->ToSleep();
    EXPECT_EQ(cell.value(), nullptr);
}

TEST_F(BioCells, SwapWhatTheyHoldAlive) {
    Arise(camp, nullptr, nullptr);
    cell.value(ann);
    camp->other->value(bob);
    // Swapping must not pass through sleep, as two ordinary writes would.
    cell.Swap(*camp->other);
    EXPECT_TRUE(ann->isAlive() && bob->isAlive());
    EXPECT_EQ(cell.value(), bob);
    // Ann is in the other cell now. The watch over her sleep has to have moved with her, so that
    // the other cell becomes empty and this one keeps Bob.
    ann->ToSleep();
    EXPECT_EQ(camp->other->value(), nullptr);
    EXPECT_EQ(cell.value(), bob);
    // One side is empty here. Bob goes to the other cell, and his sleep then empties that one.
    cell.Swap(*camp->other);
    bob->ToSleep();
    EXPECT_EQ(camp->other->value(), nullptr);
}

/// The cell holds the only reference to an organism, which falls asleep while the cell tells of it.
TEST_F(BioCells, MayLoseWhatTheyHoldWhileTheyTellOfIt) {
    Arise(camp, nullptr, nullptr);
    std::string heard;
    // Falling asleep empties the cell in the middle of its round. The second listener thus hears
    // "none" first and then the guest of the outer round, which has to be kept alive until then.
    cell.ListenUpdates([&](const auto& guest) {
        if (guest) guest->ToSleep();
    });
    cell.ListenUpdates([&](const auto& guest) { heard += guest ? "guest " : "none "; });
    cell.value(std::make_shared<Guest>());
    EXPECT_EQ(heard, "none guest ");
    EXPECT_EQ(cell.value(), nullptr);
}

TEST_F(BioCells, PutToSleepWhateverIsReplaced) {
    Arise(camp, nullptr, nullptr);
    cell.value(ann);
    const auto next = std::make_shared<Guest>();
    // Runs while Bob is replacing Ann and slips a third guest in. Bob must still end up in the
    // cell, and the third guest must not be left awake.
    ann->fellAsleep().Listen([&] { cell.value(next); });
    cell.value(bob);
    EXPECT_EQ(cell.value(), bob);
    EXPECT_TRUE(bob->isAlive());
    EXPECT_FALSE(next->isAlive());
}

TEST_F(BioCells, KeepSubscriptionsForWhatTheyHold) {
    Stream<int> stream;
    int heard = 0;
    // The subscription belongs to what the cell holds at that moment. With an empty cell it ends
    // at once, so the 1 isn't heard.
    const auto listen = [&] { stream.Listen([&](int v) { heard += v; }).AddTo(cell); };
    listen();
    stream.Send(1);
    EXPECT_EQ(heard, 0);

    Arise(camp, nullptr, nullptr);
    cell.value(ann);
    listen();
    stream.Send(10);
    // Replacing Ann ends her subscription, so the 100 is missed and 10 remains.
    cell.value(bob);
    stream.Send(100);
    EXPECT_EQ(heard, 10);
}

TEST_F(BioCells, LeaveWhatTheyHoldAliveWhenTheyAreDestroyed) {
    auto gone = std::make_shared<BioCell<Guest>>(ann);
    Arise(gone, camp, camp);
    // Destroying the cell doesn't put the guest to sleep.
    gone = nullptr;
    EXPECT_TRUE(ann->isAlive());
    // The cell is gone, so this sleep must not reach back to it.
    ann->ToSleep();
}

TEST_F(BioCells, AreRestoredFromTheirData) {
    ann->name = "Ann";
    cell.value(ann);
    EXPECT_EQ(cell.GetObjectData().dump(), R"({"v":"Ann"})");
    const BioCell<Guest> restored(cell.GetObjectData());
    // Restoring makes a new guest from the data and doesn't share the old one.
    EXPECT_NE(restored.value(), ann);
    EXPECT_EQ(restored.value()->name, "Ann");

    cell.value(nullptr);
    EXPECT_EQ(BioCell<Guest>(cell.GetObjectData()).value(), nullptr);
}
