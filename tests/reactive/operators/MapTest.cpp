/*
 * Checks cells and streams derived by a function: what listeners are told, when the function runs,
 * and how long a derived object works. Source cells are changed by hand, and results are collected
 * in vectors, strings or counters. Several tests destroy the source or the derived cell halfway,
 * since listeners and derived cells may outlive either. The derived stream near the end is built
 * directly from a listening function.
 */
#include "reactive/operators/Map.h"

#include "reactive/cells/Cell.h"
#include "reactive/cells/DerivedCell.h"
#include "reactive/cells/StaticCell.h"

#include <any>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(Map, TellsOfRealChangesOnly) {
    auto level = MakeCell(1);
    auto positive = Map(level, [](int l) { return l > 0; });
    std::vector<bool> heard;
    positive->Bind([&](bool v) { heard.push_back(v); });
    // Still positive, so the derived value stays true and nobody is told. The same goes for the
    // step from -1 to -2, which stays false.
    level->value(2);
    level->value(-1);
    level->value(-2);
    EXPECT_THAT(heard, ElementsAre(true, false));
}

TEST(Map, TakesAnyCellByReference) {
    Cell<int> level(1);
    const auto next = Map(level, [](int l) { return l + 1; });
    const DerivedCell<int> member = Map(level, [](int l) { return l + 2; });
    const auto twice = [](const ICell<int>& cell) { return Map(cell, [](int l) { return 2 * l; }); };
    // One source reached in five ways: directly, as a shared cell, through a mapped pointer,
    // through a DerivedCell member, and a static cell that doesn't depend on it. With level 1 they
    // give 2, 2, 4, 6 and 10; at level 2 the first four tell 4, 4, 6 and 8, the static one
    // nothing.
    const std::shared_ptr<ICell<int>> doubled[] = {
        twice(level), twice(*Shared(level)), twice(*next), twice(member), twice(StaticCell<int>(5))};
    std::string heard;
    for (const auto& cell : doubled) cell->Bind([&](int v) { heard += std::to_string(v) + ' '; });
    level.value(2);
    EXPECT_EQ(heard, "2 2 4 6 10 4 4 6 8 ");

    auto gone = std::make_unique<Cell<int>>(7);
    // What Shared returns can still be read after the cell itself is destroyed, and Map works on
    // it as usual: 2 * 7 = 14.
    const auto left = Shared(*gone);
    gone = nullptr;
    EXPECT_EQ(twice(*left)->value(), 14);
}

TEST(Map, ComputesOnceForAllListenersAndComparesForEach) {
    auto level = MakeCell(1);
    int computed = 0;
    auto even = Map(level, [&](int l) {
        ++computed;
        return l % 2 == 0;
    });
    EXPECT_EQ(computed, 0);
    std::string heard;
    // Listening computes the value for level 1, so that there is something to compare the next one
    // with.
    even->ListenUpdates([&](bool v) { heard += v ? 'T' : 'F'; });
    level->value(2);
    // Joins when the value is already true, so 2 to 4 is no change for either listener and 5 is
    // one for both.
    even->ListenUpdates([&](bool v) { heard += v ? 't' : 'f'; });
    level->value(4);
    level->value(5);
    EXPECT_EQ(heard, "TFf");
    // One computation for each of the levels 1, 2, 4 and 5; the second listener adds none.
    EXPECT_EQ(computed, 4);
}

TEST(Map, TakesItsTurnAmongTheListenersOfTheSource) {
    auto level = MakeCell(1);
    auto same = Map(Map(level, [](int l) { return l; }), [](int l) { return l; });
    // Each Map adds one layer above the source.
    EXPECT_EQ(same->graphLayer(), 2);
    std::string heard;
    // Added first but heard last because of its priority. The mapped listener 'a' comes before
    // 'b', which was added to the source directly but later.
    same->ListenUpdates([&] { heard += 'c'; }, Priority::Post);
    same->ListenUpdates([&] { heard += 'a'; });
    level->ListenUpdates([&] { heard += 'b'; });
    level->value(2);
    EXPECT_EQ(heard, "abc");
}

TEST(Map, MakesAnyTextATextThatCellsHold) {
    auto level = MakeCell(7);
    auto text = Map(level, [](int l) { return "Level " + std::to_string(l); });
    // A function that returns std::string gives a cell of Engine::Text, so listeners and declared
    // types must use that type.
    static_assert(std::is_same_v<decltype(text), std::shared_ptr<ICell<Engine::Text>>>);
    EXPECT_EQ(text->value(), "Level 7");
}

TEST(Map, RefusesACellThatIsMissing) {
    const std::shared_ptr<Cell<int>> none;
    // Fails already when mapping, not later when the cell is read.
    EXPECT_THROW(Map(none, [](int v) { return v; }), std::invalid_argument);
}

TEST(Map, LeavesNothingWhenItsSourceGoes) {
    auto level = MakeCell(1);
    auto far = Map(Map(level, [](int l) { return l + 1; }), [](int l) { return l * 10; });
    std::vector<int> heard;
    auto subscription = far->Bind([&](int v) { heard.push_back(v); });
    // The subscription alone keeps the two maps working: (2 + 1) * 10 = 30 is still heard.
    far = nullptr;
    level->value(2);
    EXPECT_THAT(heard, ElementsAre(20, 30));
    level = nullptr;
    // The source is gone by now, and ending the subscription must cope with that.
    subscription.Dispose();
}

TEST(AsObject, TellsOfEveryChangeOfTheCell) {
    auto level = MakeCell(1);
    int sum = 0;
    AsObject(level)->Bind([&](const auto& object) { sum += std::any_cast<int>(*object); });
    level->value(2);
    EXPECT_EQ(sum, 3);
}

TEST(Map, HasTheLastValueOfAMemberThatIsGone) {
    struct Player {
        Cell<int> health{100};
    };
    auto player = std::make_unique<Player>();
    auto isAlive = Map(player->health, [](int h) { return h > 0; });
    std::vector<bool> heard;
    isAlive->Bind([&](bool v) { heard.push_back(v); });
    player->health.value(0);
    // Derived from a cell whose own source is about to be destroyed, and not read until after
    // that.
    auto isDead = Map(isAlive, [](bool alive) { return !alive; });
    player = nullptr;
    EXPECT_TRUE(isDead->value());
    // Binding after the source is gone hands over the last value once more, which adds the second
    // false.
    isAlive->Bind([&](bool v) { heard.push_back(v); });
    EXPECT_THAT(heard, ElementsAre(true, false, false));
}

TEST(Derive, MakesStreamsToo) {
    auto source = std::make_shared<Stream<int>>();
    // The function receives each listener's reaction and priority, and returns the subscription
    // that ends it.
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
