/*
 * Checks cells that get their value from a stream or from another cell. Hold follows its stream
 * only while somebody listens, keeps the last event afterwards, and accepts one listener at a
 * time. Accumulate folds events into a running result, and Materialize makes a writable copy that
 * follows its source until the first write.
 */
#include "reactive/operators/Hold.h"

#include "reactive/operators/Conditions.h"
#include "reactive/operators/Map.h"

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(Hold, HasTheLastEventThatCameWhileSomebodyListened) {
    const auto stream = std::make_shared<Stream<int>>();
    const auto last = Hold(stream, 0);
    const auto next = Map(last, [](int v) { return v + 1; });
    stream->Send(9);
    // The 9 came while nobody listened and is lost.
    EXPECT_EQ(last->value(), 0);

    std::vector<int> heard;
    const Subscription subscription = last->ListenUpdates([&](int v) { heard.push_back(v); });
    for (const int event : {0, 0, 4, 4, 2}) stream->Send(event);
    // The zeros equal the held value and the second 4 repeats the first, so only 4 and 2 are told.
    EXPECT_THAT(heard, ElementsAre(4, 2));
    EXPECT_EQ(next->value(), 3);

    subscription.Dispose();
    stream->Send(7);
    EXPECT_EQ(last->value(), 2);
}

TEST(Hold, HasOneListenerAtATime) {
    const auto stream = std::make_shared<Stream<int>>();
    const auto last = Hold(stream, 0);
    std::string heard;
    const Subscription first = last->ListenUpdates([&] { heard += 'a'; });
    EXPECT_THROW(last->ListenUpdates([&] { heard += 'b'; }), std::logic_error);
    stream->Send(1);
    first.Dispose();
    last->ListenUpdates([&] { heard += 'c'; });
    // Disposing the old subscription again must not remove the listener that has taken its place.
    first.Dispose();
    stream->Send(2);
    EXPECT_EQ(heard, "ac");
}

TEST(Hold, LeavesNothingWhenItsStreamGoes) {
    auto stream = std::make_shared<Stream<int>>();
    auto next = Map(Hold(stream, 0), [](int v) { return v + 1; });
    std::vector<int> heard;
    next->ListenUpdates([&](int v) { heard.push_back(v); });
    stream->Send(1);
    next = nullptr;
    stream->Send(2);
    stream = nullptr;
    // The 3 arrives after next was dropped: the listening keeps the mapped and the held cell at
    // work as long as the stream is there.
    EXPECT_THAT(heard, ElementsAre(2, 3));
}

TEST(Hold, ComparesTextsByTheirCharacters) {
    const auto stream = std::make_shared<Stream<Engine::Text>>();
    int heard = 0;
    Hold(stream, Engine::Text("a"))->ListenUpdates([&] { ++heard; });
    stream->Send("a");
    stream->Send(Engine::Text());
    // The sent "a" is another object with the same characters and is no change; the absent text is
    // one.
    EXPECT_EQ(heard, 1);
}

TEST(Accumulate, TellsOfEachNewSum) {
    const auto stream = std::make_shared<Stream<int>>();
    std::vector<int> heard;
    const auto sum = Accumulate(stream, 0, std::plus());
    sum->ListenUpdates([&](int v) { heard.push_back(v); });
    for (const int event : {1, 2, 0}) stream->Send(event);
    // Adding 0 leaves the sum at 3, so the last event is not told.
    EXPECT_THAT(heard, ElementsAre(1, 3));
}

TEST(Accumulate, CountsEventsWithoutAValue) {
    EmptyStream clicks;
    const auto count = Accumulate(clicks, 0, [](int n) { return n + 1; });
    count->ListenUpdates([] {});
    clicks.Send();
    clicks.Send();
    EXPECT_EQ(count->value(), 2);
}

TEST(Materialize, FollowsUntilItIsWritten) {
    const auto level = MakeCell(1);
    const auto copy = Materialize(Map(level, [](int l) { return l * 10; }));
    EXPECT_EQ(copy->value(), 10);
    level->value(2);
    EXPECT_EQ(copy->value(), 20);
    // This write cuts the copy off from its source; otherwise level 3 would make it 30.
    copy->value(5);
    level->value(3);
    EXPECT_EQ(copy->value(), 5);
}

TEST(Hold, HasOneListenerEvenWhenItTellsThatOneAtOnce) {
    const auto cell = MakeCell(1);
    const auto held = Hold(AsStream(cell), 0);
    std::vector<int> heard;
    // The stream tells the 1 during the outer ListenUpdates, so the inner call takes the only
    // place before the outer one is done. The outer call then throws, and the inner listener stays
    // and hears the 2.
    const auto bringAnother = [&](int) { held->ListenUpdates([&](int v) { heard.push_back(v); }); };
    EXPECT_THROW(held->ListenUpdates(bringAnother), std::logic_error);
    cell->value(2);
    EXPECT_THAT(heard, ElementsAre(2));
}
