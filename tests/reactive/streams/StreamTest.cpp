/*
 * Checks the stream types one by one: what a listener receives, how a stream follows an input, and
 * what disposal leaves behind. Listeners push what they get into a vector, string or counter, so
 * the expected value shows the calls and their order. The once-only, anonymous and abandoned kinds
 * are covered by what sets them apart from the plain stream.
 */
#include "reactive/streams/Stream.h"

#include "reactive/streams/AbandonedStream.h"
#include "reactive/streams/AnonymousStream.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(Stream, TakesListenersWithAndWithoutTheValue) {
    Stream<int> stream;
    std::vector<int> heard;
    const Action action = [&] { heard.push_back(0); };
    // Listening twice with the same action makes two independent listeners. Disposing the first
    // leaves one 0 for the second event: 0, 0, 7, then 0, 8.
    const Subscription first = stream.Listen(action);
    stream.Listen(action);
    stream.Listen([&](int v) { heard.push_back(v); });
    stream.Send(7);
    first.Dispose();
    stream.Send(8);
    EXPECT_THAT(heard, ElementsAre(0, 0, 7, 0, 8));
}

TEST(Stream, FollowsItsInputUntilItSendsByHand) {
    Stream<int> input;
    Stream<int> stream;
    std::vector<int> heard;
    stream.Listen([&](int v) { heard.push_back(v); });
    stream.SetInputStream(input);
    input.Send(1);
    input.Send(2);
    // Sending by hand cuts the link to the input, so its 4 goes unheard.
    stream.Send(3);
    input.Send(4);
    EXPECT_THAT(heard, ElementsAre(1, 2, 3));
}

TEST(EmptyStream, PassesOnOneEventOfItsInput) {
    Stream<int> input;
    EmptyStream stream;
    int heard = 0;
    stream.Listen([&] { ++heard; });
    stream.SetInputStream(input);
    input.Send(1);
    input.Send(2);
    EXPECT_EQ(heard, 1);
}

TEST(Stream, RefusesToWorkOnceDisposed) {
    Stream<int> stream;
    const Subscription subscription = stream.Listen([](int) { FAIL(); });
    stream.Dispose();
    // A second Dispose is harmless, and so is disposing a subscription that outlived its stream;
    // only Send and Listen throw.
    stream.Dispose();
    EXPECT_THROW(stream.Send(1), std::logic_error);
    EXPECT_THROW(stream.Listen([] {}), std::logic_error);
    subscription.Dispose();
}

TEST(OnceStream, LetsGoOfItsListenersAfterEachEvent) {
    OnceStream<std::string> stream;
    std::string heard;
    const Subscription stale = stream.Listen([&](const std::string& v) { heard += "a" + v; });
    stream.Listen([&](const std::string& v) { heard += "b" + v; });
    stream.Send("1");
    // Nobody is left to hear this one, as the first event released both listeners.
    stream.Send("2");
    stream.Listen([&](const std::string& v) { heard += "c" + v; });
    stale.Dispose(); // and not the new one
    stream.Send("3");
    EXPECT_EQ(heard, "a1b1c3");
}

TEST(OnceStream, EndsTheDeliveryInWhichItIsSentToAgain) {
    OnceEmptyStream stream;
    int heard = 0;
    stream.Listen([&] {
        // The inner Send calls both listeners, raising the count from 1 to 3. The outer delivery
        // then stops, or the second listener would make it 4.
        if (++heard == 1) stream.Send();
    });
    stream.Listen([&] { ++heard; });
    stream.Send();
    EXPECT_EQ(heard, 3);
}

TEST(Stream, CarriesSeveralValues) {
    Stream<int, std::string> two;
    Stream<int, bool, char, float> four;
    std::string heard;
    two.Listen(
        [&](int number, const std::string& text) { heard += text + std::to_string(number); }, Priority::Post);
    // Takes the values as one tuple and, having normal priority, runs before the Post listener
    // above: "a", then "a1".
    two.Listen([&](const std::tuple<int, std::string>& both) { heard += std::get<1>(both); });
    four.Listen([&](int, bool, char letter, float) { heard += letter; });
    two.Send(1, "a");
    four.Send(1, true, 'd', 0.5f);
    EXPECT_EQ(heard, "aa1d");
}

TEST(AnonymousStream, SubscribesAnewForEachListener) {
    Stream<int> source;
    int subscribed = 0;
    AnonymousStream<int> stream([&](const Reaction<int>& observer, Priority p) {
        ++subscribed;
        // The priority is handed on to the source, which is why the later listener's 0 precedes
        // the 1 of the Post listener.
        return source.Listen(observer, p);
    });
    std::vector<int> heard;
    const Subscription first = stream.Listen([&](int v) { heard.push_back(v); }, Priority::Post);
    stream.Listen([&] { heard.push_back(0); });
    source.Send(1);
    first.Dispose();
    source.Send(2);
    EXPECT_EQ(subscribed, 2);
    EXPECT_THAT(heard, ElementsAre(0, 1, 0));
}

TEST(AbandonedStream, GivesSubscriptionsWithoutEffect) {
    AbandonedStream<int> valued;
    AbandonedStream<> empty;
    for (const Subscription& subscription : {valued.Listen([](int) {}), empty.Listen([] {})}) {
        // Counts as a real subscription although there is nothing to cut.
        EXPECT_TRUE(subscription);
        subscription.Dispose();
        subscription.Dispose();
    }
}
