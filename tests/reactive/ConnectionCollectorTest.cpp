/*
 * Checks that a ConnectionCollector ends the subscriptions put into it, and no others. The tests
 * count or forbid calls after a collector was disposed or destroyed, in one case while a change is
 * still being delivered. Another test bounds what a long-lived collector keeps of subscriptions
 * that are over.
 */
#include "reactive/ConnectionCollector.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"
#include "reactive/operators/StreamOperators.h"
#include "reactive/streams/Stream.h"

#include <functional>
#include <gtest/gtest.h>
#include <memory>
#include <optional>

using namespace Quillmoss;

/// Such as `Map(health, [this](int h) { ... })->Bind(...).AddTo(connections)`.
TEST(ConnectionCollector, KeepsTheFunctionsOfAnOwnerThatIsGoneFromBeingCalled) {
    const auto a = MakeCell(1);
    const auto b = MakeCell(1);
    bool alive = true;
    const auto ownFunction = [&](int v) {
        EXPECT_TRUE(alive);
        return v + 1;
    };
    const auto nested = Map(Map(a, ownFunction), ownFunction);
    const auto ofTwo = Merge(a, b, [&](int v, int) { return ownFunction(v); });

    for (const auto& cell : {nested, ofTwo}) {
        for (const bool disposedBefore : {false, true}) {
            alive = true;
            std::optional<ConnectionCollector> connections(std::in_place);
            // Runs in the middle of a's delivery: the collector goes and takes the Bind below with
            // it, so a later call of ownFunction in that delivery finds alive false and fails.
            const Subscription end = a->OnChanged([&] {
                if (disposedBefore) connections->Dispose();
                connections.reset();
                alive = false;
            });
            cell->Bind(ownFunction).AddTo(*connections);
            a->value(a->value() + 1);
            end.Dispose();
        }
    }
}

TEST(ConnectionCollector, EndsOnlyItsOwnSubscriptionsOfAnAction) {
    Stream<int> stream;
    const auto cell = MakeCell(1);
    int calls = 0;
    // All six subscriptions share this one action, so ending them must go by subscription and not
    // by what they call.
    const Action count = [&] { ++calls; };
    const auto listen = [&](ConnectionCollector& collector) {
        stream.Listen(count).AddTo(collector);
        Map(cell, [](int v) { return v + 1; })->OnChanged(count).AddTo(collector);
    };
    ConnectionCollector first, last;
    listen(first);
    {
        ConnectionCollector between;
        listen(between);
    }
    listen(last);
    stream.Send(1);
    // Only first and last are left: two calls from the stream, then two more from their mapped
    // cells.
    EXPECT_EQ(calls, 2);
    cell->value(2);
    EXPECT_EQ(calls, 4);
}

TEST(ConnectionCollector, ForgetsFinishedSubscriptionsAndKeepsLiveOnes) {
    EmptyStream stream;
    int once = 0, always = 0;
    ConnectionCollector connections;
    stream.Listen([&] { ++always; }).AddTo(connections);
    for (int i = 0; i < 10'000; ++i) {
        // Ends by itself at the Send below, while the next one is ended by hand; of 20,000 such
        // subscriptions the collector may still count only a few.
        Once(stream)->Listen([&] { ++once; }).AddTo(connections);
        stream.Listen([] {}).AddTo(connections).Dispose();
        stream.Send();
    }
    EXPECT_LE(connections.Count(), 8u);
    connections.Dispose();
    stream.Send();
    EXPECT_EQ(once, 10'000);
    EXPECT_EQ(always, 10'000);
}
