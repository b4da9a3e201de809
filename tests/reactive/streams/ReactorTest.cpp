/*
 * Checks the order in which a stream calls its listeners, and what happens when they disturb their
 * own delivery. Each fixture listener appends its letter to one string, so an expected "az" reads
 * as a call order. An optional action then adds, disposes, sends again, throws or destroys
 * something in mid-delivery. List changes normally wait for the running delivery to end, while
 * destroying the stream or a collector cuts listeners off at once.
 */
#include "reactive/ConnectionCollector.h"
#include "reactive/Disposables.h"
#include "reactive/streams/Stream.h"

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>

using namespace Quillmoss;
using ::testing::ElementsAre;

namespace {

/// A stream whose listeners write their names down, and may do something to the stream besides.
struct Delivery : ::testing::Test {
    // The returned Subscription may be dropped: the listener stays connected until something
    // disposes it.
    Subscription Add(char name, Priority priority = Priority::Normal, std::function<void()> act = {}) {
        return stream->Listen(
            [this, name, act] {
                heard += name;
                if (act) act();
            },
            priority);
    }
    std::string Send() {
        heard.clear();
        stream->Send(0);
        return heard;
    }

    std::shared_ptr<Stream<int>> stream = std::make_shared<Stream<int>>();
    std::string heard;
};

} // namespace

TEST_F(Delivery, GoesByPriorityThenByAge) {
    Add('1', Priority::Post);
    Add('2');
    Add('3', Priority::Pre);
    Add('4');
    EXPECT_THROW(Add('5', Priority{3}), std::out_of_range);
    EXPECT_EQ(Send(), "3241");
}

TEST_F(Delivery, HearsAdditionsNextTimeAndRemovedListenersOnceMore) {
    Subscription last = Add('z', Priority::Post);
    bool done = false;
    Add('a', Priority::Pre, [&] {
        if (std::exchange(done, true)) return;
        // Both changes come too late for this delivery: z is still heard once, and n waits for the
        // next Send.
        last.Dispose();
        Add('n');
    });
    EXPECT_EQ(Send(), "az");
    EXPECT_EQ(Send(), "an");
}

TEST_F(Delivery, GoesDepthFirstAndUnlocksTheListsOnItsWay) {
    bool done = false;
    Add('a', Priority::Normal, [&] {
        if (std::exchange(done, true)) return;
        // The inner delivery runs to its end before the outer one goes on, and it unlocks the
        // lists. So n, added afterwards, still joins the outer delivery: a, a, b, b, n.
        stream->Send(1);
        Add('n');
    });
    Add('b');
    EXPECT_EQ(Send(), "aabbn");
}

TEST_F(Delivery, IsConsistentAfterAListenerThrew) {
    Subscription b;
    bool throws = true;
    Add('a', Priority::Normal, [&] {
        if (!throws) return;
        b.Dispose();
        Add('n');
        throw std::runtime_error("a");
    });
    b = Add('b');
    EXPECT_THROW(Send(), std::runtime_error);
    EXPECT_EQ(heard, "a");
    throws = false;
    EXPECT_EQ(Send(), "an");
}

TEST_F(Delivery, EndsWhenTheStreamIsDisposedOrDestroyed) {
    Add('a', Priority::Normal, [&] { stream = nullptr; });
    Subscription b = Add('b');
    EXPECT_EQ(Send(), "a");
    b.Dispose();
}

TEST_F(Delivery, NeverCallsAListenerWhoseCollectorIsGone) {
    for (const bool disposedBefore : {false, true}) {
        const auto group = MakeRef<ListDisposable>();
        std::optional<ConnectionCollector> collector(std::in_place);
        Subscription first = Add('a', Priority::Normal, [&] {
            if (disposedBefore) {
                collector->Dispose();
                Add('d').AddTo(*collector);
                collector->Dispose();
            }
            // Destroying the collector silences b, and c inside the nested group, within the
            // running delivery. Dispose alone would let them be heard once more.
            collector.reset();
        });
        Add('b').AddTo(*collector);
        group->Add(Add('c'));
        Subscription(group).AddTo(*collector);
        EXPECT_EQ(Send(), "a");
        // The listener refers to variables of this round, so it must go before the next one.
        first.Dispose();
    }
}

TEST_F(Delivery, NeverCallsAListenerWhoseOwnerGoesWithAnotherOne) {
    struct Owner {
        ConnectionCollector connections;
    };
    EmptyStream other;
    auto owner = std::make_shared<Owner>();
    Add('a', Priority::Normal, [alive = owner.get()] { alive->connections.Dispose(); });
    // This listener holds the owner whose connections hold its subscription. After the reset below
    // it alone keeps the owner alive, so disposing the connections destroys the owner in the
    // middle of that Dispose.
    other.Listen([owner] {}).AddTo(owner->connections);
    Add('b').AddTo(owner->connections);
    owner = nullptr;
    EXPECT_EQ(Send(), "a");
}

TEST_F(Delivery, CallsAListenerOnceMoreWhoseCollectorIsDisposed) {
    ConnectionCollector collector;
    Add('a', Priority::Normal, [&] { collector.Dispose(); });
    Add('b').AddTo(collector);
    EXPECT_EQ(Send(), "ab");
    EXPECT_EQ(Send(), "a");
}

TEST_F(Delivery, KeepsAListenerAliveWhileItRuns) {
    for (const bool alone : {true, false}) {
        if (!alone) Add('b');
        auto held = std::make_shared<int>();
        const std::weak_ptr<int> watched = held;
        Subscription own;
        own = stream->Listen([&, held = std::move(held), done = false]() mutable {
            if (std::exchange(done, true)) return;
            stream->Send(0); // after that the lists change at once
            // The listener is removed while its function still runs, so its captures must last
            // until it returns.
            own.Dispose();
            EXPECT_FALSE(watched.expired());
        });
        Send();
        EXPECT_TRUE(watched.expired());
    }
}
