/*
 * Checks cells made by Map and streams made by DeriveStream: which changes reach a listener, and
 * what a subscription keeps working.
 */
#include "reactive/Map.h"

#include "reactive/Cell.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(Map, TellsOfRealChangesOnly) {
    auto level = MakeCell(1);
    auto positive = Map(level, [](int l) { return l > 0; });
    std::vector<bool> heard;
    positive->Bind([&](bool v) { heard.push_back(v); });
    // Still positive, so the mapped value stays true and nothing is heard; the same holds for -2
    // after -1.
    level->value(2);
    level->value(-1);
    level->value(-2);
    EXPECT_THAT(heard, ElementsAre(true, false));
}

TEST(Map, LeavesNothingWhenItsSourceGoes) {
    auto level = MakeCell(1);
    auto far = Map(Map(level, [](int l) { return l + 1; }), [](int l) { return l * 10; });
    std::vector<int> heard;
    auto subscription = far->Bind([&](int v) { heard.push_back(v); });
    // The chain goes on working through the subscription: 1 gave (1 + 1) * 10 = 20, and 2 gives
    // 30.
    far = nullptr;
    level->value(2);
    EXPECT_THAT(heard, ElementsAre(20, 30));
    // The test lets go of the source first; disposing the subscription must still work.
    level = nullptr;
    subscription.Dispose();
}

TEST(Derive, MakesStreamsToo) {
    auto source = std::make_shared<Stream<int>>();
    // The function listens to the source for a given reaction and returns that subscription.
    // Disposing the outer one ends it, so 6 is not heard.
    auto even = DeriveStream<int>([source](const Reaction<int>& reaction, Priority p) {
        return source->Listen(
            [=](int v) {
                if (v % 2 == 0) reaction(v);
            },
            p);
    });
    static_assert(StreamPointer<decltype(source)> && StreamPointer<decltype(even)>);
    static_assert(
        CellPointer<std::shared_ptr<AnonymousCell<int>>> && !StreamPointer<std::shared_ptr<Cell<int>>>);
    std::vector<int> heard;
    const Subscription subscription = even->Listen([&](int v) { heard.push_back(v); });
    for (int v = 1; v < 5; ++v) source->Send(v);
    subscription.Dispose();
    source->Send(6);
    EXPECT_THAT(heard, ElementsAre(2, 4));
}
