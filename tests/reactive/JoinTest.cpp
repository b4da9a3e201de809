/*
 * Checks Join, which follows the cell or stream that an outer cell holds at the time, and
 * SelectMany, which makes the inner cell from the outer value. The tests move the outer cell from
 * one inner cell or stream to another and record what a listener hears. Values from an inner one
 * that was left would show up as extras in the record.
 */
#include "reactive/Join.h"

#include "reactive/Cell.h"
#include "reactive/Map.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(Join, FollowsTheCellThatTheCellHolds) {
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
    // Both inner cells now hold 3, so moving back to first is no change and 3 is heard once.
    second->value(3);
    current.value(first);
    first->value(5);
    subscription.Dispose();
    first->value(6);
    current.value(second);
    second->value(7);
    EXPECT_THAT(heard, ElementsAre(1, 2, 1, 4, 3, 5));
    EXPECT_EQ(negative->value(), -7);
}

TEST(Join, HearsNoMoreOfACellThatTheSameChangeHasLeft) {
    Cell<int> level(0);
    std::vector<int> heard;
    // When level becomes 2, the inner cell made for 1 would give 10 * 1 + 2 = 12; only the new
    // one's 22 may be heard.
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
        // Moves current while its change to second is being delivered: 3 follows 2, and the later
        // 20 of second goes unheard.
        if (v == 2) current->value(third);
    });
    current->value(second);
    second->value(20);
    third->value(30);
    EXPECT_THAT(heard, ElementsAre(2, 3, 30));
}

TEST(Join, NeedsACell) {
    const auto current = MakeCell(std::shared_ptr<Cell<int>>());
    // Without an inner cell there is no value to give, while the stream version below is just
    // silent.
    EXPECT_THROW(Join(current)->value(), std::logic_error);
}

TEST(Join, PassesOnTheStreamThatTheCellHolds) {
    const auto first = std::make_shared<Stream<int>>(), second = std::make_shared<Stream<int>>();
    const auto current = MakeCell(first);
    std::vector<int> heard;
    const Subscription subscription = Join(current)->Listen([&](int v) { heard.push_back(v); });
    const auto send = [&](int v) {
        // The sign tells which stream was heard: 1 from first, -2 from second, nothing while
        // current holds null, and 4 from first again.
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
