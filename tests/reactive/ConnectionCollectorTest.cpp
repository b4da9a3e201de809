#include "reactive/ConnectionCollector.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"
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
    EXPECT_EQ(calls, 2);
    cell->value(2);
    EXPECT_EQ(calls, 4);
}
