/*
 * Checks the cell that holds a value and tells of its changes. A write that changes the value
 * first marks the cell dirty, then stores the value and then calls the listeners. Cells can also
 * follow other cells or streams as inputs, either one at a time or with a further bound input
 * beside it. Other tests cover pausing, graph updates sent on request, and cells that are disposed
 * of or destroyed by those they are calling.
 */
#include "reactive/cells/Cell.h"

#include "engine/core/text/Text.h"
#include "reactive/operators/Map.h"

#include <any>
#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <string>
#include <utility>
#include <vector>

using namespace Quillmoss;
using namespace Engine::Literals;
using ::testing::ElementsAre;

TEST(Cell, MayGoInTheFirstCallOfAReaction) {
    struct Player {
        Cell<bool> isDead{true};
    };
    std::vector<std::unique_ptr<Player>> players(1);
    players[0] = std::make_unique<Player>();
    // Bind calls the reaction at once with true, which destroys the cell before Bind has returned.
    const Subscription subscription = players[0]->isDead.Bind([&](bool dead) {
        if (dead) players.clear();
    });
    // The cell no longer exists, and its subscription must still be disposable.
    subscription.Dispose();
    EXPECT_TRUE(players.empty());
}

TEST(Cell, TellsRealChangesAndMarksBeforeItStores) {
    Cell<int> cell(1);
    std::string heard;
    // Still reads the old value, 1, because the mark comes before the new value is stored.
    cell.Dirty().Listen([&] { heard += "dirty" + std::to_string(cell.value()) + " "; });
    cell.Bind([&](int v) { heard += "bind" + std::to_string(v) + " "; });
    // The value is already stored when updates are sent, so this adds 2 + 2 and writes "update4".
    cell.ListenUpdates([&](int v) { heard += "update" + std::to_string(v + cell.value()) + " "; });
    cell.OnChanged([&] { heard += "changed "; }, Priority::Pre);
    // An equal value is no change, so nothing is marked and nothing is sent.
    cell.value(1);
    cell.value(2);
    EXPECT_EQ(heard, "bind1 dirty1 changed bind2 update4 ");
    // Neither the updates nor reading the value clears the mark.
    EXPECT_TRUE(cell.IsDirty());
    EXPECT_EQ(cell.graphLayer(), 0);
}

TEST(Cell, GivesItsValueAsTextAndWithoutItsType) {
    const Cell<float> speed(2.5f);
    const Cell<Engine::Text> name;
    EXPECT_EQ(speed.ToString(), "2.5");
    EXPECT_EQ(name.ToString(), "");
    EXPECT_EQ(Map(speed, [](float v) { return v > 2; })->ToString(), "True");
    // The cast needs the exact type, so the value has to be wrapped as a float.
    EXPECT_EQ(std::any_cast<float>(speed.valueObject()), 2.5f);
}

TEST(Cell, TakesAnotherTextObjectForAChange) {
    Cell<Engine::Text> name("Start"_text);
    int changes = 0;
    name.OnChanged([&] { ++changes; });
    // The same literal gives the same text object, which is no change.
    name.value("Start"_text);
    EXPECT_EQ(changes, 0);
    // The letters are the same, but this makes a new text object. Texts are compared as objects
    // here and not by their letters.
    name.value("Start");
    EXPECT_EQ(changes, 1);
}

TEST(Cell, TellsAllChangesInOneWhenItBecomesActiveAgain) {
    Cell<int> cell(1);
    std::vector<int> heard;
    int marked = 0;
    cell.ListenUpdates([&](int v) { heard.push_back(v); });
    cell.Dirty().Listen([&] { ++marked; });
    cell.Active(false);
    cell.value(2);
    // Back to the value before the pause. The listener is still told once, since the cell was
    // written to in between.
    cell.value(1);
    EXPECT_TRUE(heard.empty());
    cell.Active(true);
    EXPECT_THAT(heard, ElementsAre(1));
    EXPECT_EQ(marked, 2);
    // Nothing was written during this pause, so there is nothing to tell.
    cell.Active(false);
    cell.Active(true);
    EXPECT_EQ(heard.size(), 1u);
}

TEST(Cell, TellsWhatItsListenersChangeWhileItBecomesActive) {
    Cell<int> cell(1);
    std::vector<int> heard;
    // Writes to the cell while it is still telling of the change saved up during the pause.
    cell.ListenUpdates([&](int v) {
        if (v == 3) cell.value(2);
    });
    cell.ListenUpdates([&](int v) { heard.push_back(v); });
    cell.Active(false);
    cell.value(3);
    cell.Active(true);
    // The second listener hears both values in the order they were set. The inner change is
    // neither lost nor told ahead of the 3.
    EXPECT_THAT(heard, ElementsAre(3, 2));
}

TEST(Cell, FollowsTheInputCellGivenLast) {
    auto a = MakeCell(1), b = MakeCell(2);
    Cell<int> cell;
    cell.SetInputCell(a);
    EXPECT_EQ(cell.value(), 1);
    // Takes the place of the first input, so the 10 below isn't followed.
    cell.SetInputCell(b);
    a->value(10);
    EXPECT_EQ(cell.value(), 2);
    cell.SetInputCell(a);
    // The input's current value is taken at once, including what it became while it wasn't
    // followed.
    EXPECT_EQ(cell.value(), 10);
    b->value(20);
    a->value(11);
    EXPECT_EQ(cell.value(), 11);
    // A write by hand ends the following, so the 12 below doesn't arrive.
    cell.value(5);
    a->value(12);
    EXPECT_EQ(cell.value(), 5);
}

TEST(Cell, TakesABoundInputBesideTheOthers) {
    auto a = MakeCell(1), b = MakeCell(2);
    Stream<int> stream;
    Cell<int> cell;
    cell.SetInputCell(a);
    // With a priority the input joins the one set before and doesn't replace it. Both are
    // followed, and the latest change wins.
    cell.SetInputCell(b, Priority::Post);
    a->value(3);
    EXPECT_EQ(cell.value(), 3);
    b->value(4);
    EXPECT_EQ(cell.value(), 4);
    cell.SetInputStream(stream); // in place of b
    b->value(5);
    EXPECT_EQ(cell.value(), 4);
    stream.Send(6);
    EXPECT_EQ(cell.value(), 6);
    // Takes away the bound stream alone. The first input is still followed, so the 8 arrives and
    // the 7 doesn't.
    cell.ResetInputStream();
    stream.Send(7);
    a->value(8);
    EXPECT_EQ(cell.value(), 8);
}

TEST(Cell, KeepsWhatIsWrittenByHandWhileItsInputTells) {
    Cell<int> input(1), cell;
    // Writes 20 by hand in the same round in which the input tells of its 2. The bound input must
    // not put the 2 over it.
    input.ListenUpdates([&](int v) { cell.value(10 * v); });
    cell.SetInputCell(input, Priority::Normal);
    input.value(2);
    EXPECT_EQ(cell.value(), 20);
}

TEST(Cell, FollowsWhatItsFirstValueSetsOff) {
    Cell<int> input(1), cell;
    // Taking over the first value, 1, changes the input again before SetInputCell has returned.
    // The cell must not miss the 5.
    cell.ListenUpdates([&] { input.value(5); });
    cell.SetInputCell(input);
    EXPECT_EQ(cell.value(), 5);
}

TEST(Cell, MayGoWhenAnInputSetsIt) {
    const auto input = MakeCell(1);
    const auto sendsAtOnce = Map(input, [](int v) { return v; });
    const std::function<void(Cell<int>&)> ways[] = {
        [&](Cell<int>& cell) { cell.SetInputCell(input); },
        [&](Cell<int>& cell) { cell.SetInputCell(input, Priority::Pre); },
        [&](Cell<int>& cell) { cell.SetInputStream(static_cast<AnonymousCell<int>&>(*sendsAtOnce)); },
    };
    for (const auto& setInput : ways) {
        auto cell = MakeCell(0);
        // Drops the last owner as soon as the input sets the cell, so the cell is destroyed inside
        // the call that gave it the input.
        cell->ListenUpdates([&] { cell = nullptr; });
        setInput(*cell);
        EXPECT_EQ(cell, nullptr);
        // The input must no longer reach the destroyed cell. Raising it also keeps it different
        // from the 0 of the next cell, so that taking it over is a change again.
        input->value(input->value() + 1);
    }
}

TEST(Cell, OutlivesAndIsOutlivedByItsInputs) {
    auto input = MakeCell(1);
    auto cell = std::make_shared<Cell<int>>();
    // Given as a shared pointer, the input is kept alive by the cell that follows it.
    cell->SetInputCell(input);
    const std::weak_ptr<Cell<int>> held = input;
    input = nullptr;
    EXPECT_FALSE(held.expired());
    input = held.lock();
    cell = nullptr;
    // The follower is gone, and the input must be able to change without it.
    input->value(2);
}

TEST(Cell, KeepsTheLastValueOfAnInputThatIsAMember) {
    struct Door {
        Cell<float> progress;
    };
    auto door = std::make_unique<Door>();
    Cell<float> shown;
    // Given by reference, the input isn't owned by the follower and may go first. The last value
    // it sent stays.
    shown.SetInputCell(door->progress);
    door->progress.value(0.5f);
    door = nullptr;
    EXPECT_EQ(shown.value(), 0.5f);
}

TEST(Cell, GoesOnFollowingForWhoeverHoldsIt) {
    const auto input = MakeCell(1);
    auto cell = std::make_shared<Cell<int>>();
    cell->SetInputCell(input);
    auto twice = Map(cell, [](int v) { return 2 * v; });
    std::vector<int> heard;
    const Subscription subscription = twice->ListenUpdates([&](int v) { heard.push_back(v); });
    cell = nullptr; // and yet held by the derived one
    input->value(2);
    twice = nullptr; // and a subscription holds neither of them
    input->value(3);
    // The derived cell was the last to hold the followed one, so both are gone before the 3 and
    // just 2 * 2 is heard.
    EXPECT_THAT(heard, ElementsAre(4));
}

TEST(Cell, SendsAGraphUpdateWhenAsked) {
    Cell<int> cell(1);
    std::vector<int> heard;
    // Nothing has changed yet, so this request sends nothing and leaves the cell clean.
    cell.RequestLazyUpdate();
    EXPECT_FALSE(cell.IsDirty());
    cell.BindGraph([&](int v) { heard.push_back(v); });
    cell.lazyUpdates()->Listen([&](int v) { heard.push_back(-v); });
    // Marks the cell, but graph listeners hear nothing of the 2 until it is asked for. The 1 came
    // from BindGraph, which calls at once.
    cell.value(2);
    EXPECT_THAT(heard, ElementsAre(1));
    cell.RequestLazyUpdate();
    // The first request has cleared the mark, so the second sends nothing.
    cell.RequestLazyUpdate();
    EXPECT_THAT(heard, ElementsAre(1, 2, -2));
}

TEST(Cell, IsDisposedQuietly) {
    auto object = std::make_shared<int>(5);
    Cell<std::shared_ptr<int>> cell(object);
    const Subscription subscription = cell.ListenUpdates([] { FAIL(); });
    // The value is let go without telling anyone: the listener would fail the test, and the object
    // has one owner afterwards.
    cell.Dispose();
    cell.Dispose();
    EXPECT_TRUE(cell.Disposed());
    EXPECT_EQ(cell.value(), nullptr);
    EXPECT_EQ(object.use_count(), 1);
    // Writing to a disposed cell is allowed and isn't told either.
    cell.value(object);
    subscription.Dispose();
}

TEST(Cell, MayBeHeldByItsListenersOnly) {
    auto cell = MakeCell(1);
    Cell<int>& alive = *cell;
    // The listener owns the cell that owns the listener, so the cell lives on when the pointer
    // outside is given up.
    cell->ListenUpdates([cell] {});
    cell->Dirty().Listen([] {});
    const std::weak_ptr<Cell<int>> held = std::exchange(cell, nullptr);
    // Dispose drops the listeners and with them the last owner, so the cell is destroyed during
    // its own call.
    alive.Dispose();
    EXPECT_TRUE(held.expired());
}

TEST(Cell, MayBeDestroyedByWhatItTells) {
    for (const bool whileDirty : {true, false}) {
        auto cell = MakeCell(1);
        const Action destroy = [&] { cell = nullptr; };
        if (whileDirty) {
            // This comes before the new value is stored, so the write must stop there and not
            // store into a destroyed cell.
            cell->Dirty().Listen(destroy);
        } else {
            cell->ListenUpdates(destroy);
        }
        // The pointer is emptied during the write, so the call goes through a reference.
        Cell<int>& alive = *cell;
        alive.value(2);
        EXPECT_EQ(cell, nullptr);
    }
}
