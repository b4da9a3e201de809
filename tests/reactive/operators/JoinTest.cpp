/*
 * Checks that Join and SelectMany follow the inner cell or stream that an outer one currently
 * holds, and let go of it when the outer one moves on. Tests record what listeners hear in a
 * vector, then change inner and outer sources in turn, including sources that have been left.
 * Others cover changes made by a listener, missing inner objects, refused listeners and lifetimes.
 */
#include "reactive/operators/Join.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Hold.h"
#include "reactive/operators/Map.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(Join, FollowsTheCellThatTheCellHolds) {
    // Both start at 1, but first is at 2 by the time current moves to second, so the move is heard
    // as 1.
    const auto first = MakeCell(1), second = MakeCell(1);
    Cell<std::shared_ptr<Cell<int>>> current(first);
    const auto value = Join(current);
    const auto negative = Map(value, [](int v) { return -v; });
    std::vector<int> heard;
    const Subscription subscription = value->Bind([&](int v) { heard.push_back(v); });
    first->value(2);
    current.value(second);
    first->value(3);
    second->value(4);
    EXPECT_EQ(negative->value(), -4);
    // Brings second to 3, the value that first has had unheard since it was left. Moving back to
    // first therefore changes nothing and is not told.
    second->value(3);
    current.value(first);
    first->value(5);
    subscription.Dispose();
    first->value(6);
    current.value(second);
    second->value(7);
    EXPECT_THAT(heard, ElementsAre(1, 2, 1, 4, 3, 5));
    // Without the subscription the value is still right when read: current holds second, which is
    // 7.
    EXPECT_EQ(negative->value(), -7);
}

TEST(Join, HearsNoMoreOfACellThatTheSameChangeHasLeft) {
    Cell<int> level(0);
    std::vector<int> heard;
    // The inner cell depends on the same level that replaces it. When level goes from 1 to 2, the
    // inner cell being left would give 10 * 1 + 2 = 12, and only 22 from its successor may be
    // heard.
    const auto value =
        SelectMany(level, [&](int l) { return Map(level, [l](int now) { return 10 * l + now; }); });
    value->ListenUpdates([&](int v) { heard.push_back(v); });
    level.value(1);
    heard.clear();
    level.value(2);
    level.value(3);
    EXPECT_THAT(heard, ElementsAre(22, 33));
}

TEST(Join, EndsUpAtTheLastCellWhenAListenerMovesIt) {
    const auto first = MakeCell(1), second = MakeCell(2), third = MakeCell(3);
    const auto current = MakeCell(first);
    std::vector<int> heard;
    Join(current)->ListenUpdates([&](int v) {
        heard.push_back(v);
        // Moves the join while it is still telling of the move to second. Afterwards it must
        // follow third alone, so the 20 sent by second is not heard.
        if (v == 2) current->value(third);
    });
    current->value(second);
    second->value(20);
    third->value(30);
    EXPECT_THAT(heard, ElementsAre(2, 3, 30));
}

TEST(Join, LeavesNothingWhenItsCellsGo) {
    auto inner = MakeCell(1);
    auto current = MakeCell(inner);
    const std::weak_ptr<Cell<int>> last = inner;
    int heard = 0;
    auto next = Map(Join(current), [](int v) { return v + 1; });
    next->ListenUpdates([&](int v) { heard = v; });
    // The listener keeps working without the derived cell that it was added to: 2 + 1 = 3.
    next = nullptr;
    inner->value(2);
    EXPECT_EQ(heard, 3);
    current = nullptr;
    inner->value(3);
    inner = nullptr;
    // Neither the join nor its listener may keep the inner cell alive once the outer cell and the
    // test have let go of it.
    EXPECT_TRUE(last.expired());
}

namespace {
std::shared_ptr<ICell<int>> Twice(int value) { return MakeCell(2 * value); }
} // namespace

TEST(SelectMany, TakesANamedFunctionAndALambdaWithoutCaptures) {
    const auto level = MakeCell(2);
    EXPECT_EQ(SelectMany(level, Twice)->value(), 4);
    EXPECT_EQ(SelectMany(level, [](int v) { return MakeCell(3 * v); })->value(), 6);

    Stream<std::shared_ptr<Stream<int>>> outer;
    const auto inner = std::make_shared<Stream<int>>();
    int heard = 0;
    SelectMany(outer, [](std::shared_ptr<Stream<int>> v) { return v; })->Listen([&](int v) { heard = v; });
    outer.Send(inner);
    inner->Send(5);
    EXPECT_EQ(heard, 5);
}

TEST(SelectMany, FollowsACellOrCombinesItWithTheValue) {
    const auto level = MakeCell(2), bonus = MakeCell(10);
    std::vector<int> followed, combined;
    const auto times = [](int l, int b) { return l * b; };
    // Given a cell in place of a function, SelectMany follows that cell whatever level is, so the
    // change of level to 3 is not heard. With times the same change counts: 2 * 10, 3 * 10, then 3
    // * 20.
    SelectMany(level, bonus)->Bind([&](int v) { followed.push_back(v); });
    SelectMany(
        level, [&](int) { return bonus; }, times)
        ->Bind([&](int v) { combined.push_back(v); });
    level->value(3);
    bonus->value(20);
    EXPECT_THAT(followed, ElementsAre(10, 20));
    EXPECT_THAT(combined, ElementsAre(20, 30, 60));
}

TEST(Join, NeedsACell) {
    const auto current = MakeCell(std::shared_ptr<Cell<int>>());
    // A null cell has no value to give, so this throws, whereas a null stream, tested below, is
    // merely silent.
    EXPECT_THROW(Join(current)->value(), std::logic_error);
}

TEST(Join, PassesOnTheStreamThatTheCellHolds) {
    const auto first = std::make_shared<Stream<int>>(), second = std::make_shared<Stream<int>>();
    const auto current = MakeCell(first);
    std::vector<int> heard;
    const Subscription subscription = Join(current)->Listen([&](int v) { heard.push_back(v); });
    // The signs tell the streams apart: a positive number came from first, a negative one from
    // second.
    const auto send = [&](int v) {
        first->Send(v);
        second->Send(-v);
    };
    send(1);
    current->value(second);
    send(2);
    current->value(nullptr);
    send(3);
    current->value(first);
    send(4);
    subscription.Dispose();
    send(5);
    EXPECT_THAT(heard, ElementsAre(1, -2, 4));
}

TEST(Join, LeavesNothingOfAListenerThatTheOuterCellRefuses) {
    const auto value = MakeCell(1);
    const auto events = std::make_shared<EmptyStream>();
    Stream<std::shared_ptr<ICell<int>>> nextCell;
    Stream<std::shared_ptr<IEmptyStream>> nextStream;
    const auto cells = Hold(nextCell, value); // which has one listener at a time
    const auto streams = Hold(nextStream, events);
    // Takes the single place for a listener, so that the joins below are refused by their outer
    // cell.
    cells->ListenUpdates([] {});
    streams->ListenUpdates([] {});
    EXPECT_THROW(Join(cells)->ListenUpdates([](int) { FAIL(); }), std::logic_error);
    EXPECT_THROW(Join(streams)->Listen([] { FAIL(); }), std::logic_error);
    // If a refused join had stayed connected to the inner cell or stream, its listener would now
    // be called and fail the test.
    value->value(2);
    events->Send();
}
