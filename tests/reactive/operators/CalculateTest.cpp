/*
 * Checks cells whose value comes from a formula that simply reads other cells. Listeners are told
 * when the result differs, and a value that is read without listening is up to date as well. Which
 * cells matter may change from run to run.
 */
#include "reactive/operators/Calculate.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Map.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

TEST(Calculate, TellsWhenTheFormulaGivesSomethingElse) {
    Cell<int> gold(5), price(4);
    const auto text =
        Calculate([&] { return gold.value() < price.value() ? "too dear" : std::string("buy"); });
    std::vector<std::string> heard;
    const Subscription subscription =
        text->Bind([&](const Engine::Text& v) { heard.push_back(std::string(v)); }, Priority::Pre);
    gold.value(6); // another text with the same characters
    price.value(7);
    subscription.Dispose();
    gold.value(8);
    // With gold 6 and price 4 the result is "buy" again and is not told; price 7 makes it "too
    // dear".
    EXPECT_THAT(heard, ElementsAre("buy", "too dear"));
    EXPECT_EQ(text->value(), "buy");
}

TEST(Calculate, ReadsAnewWhatItsFirstRunDidNotRead) {
    Cell<bool> second(false);
    Cell<int> a(1), b(2);
    // The first run reads second and a but not b, so b has to be picked up once second is true.
    const auto one = Calculate([&] { return second.value() ? b.value() : a.value(); });
    const auto twice = Map(one, [](int v) { return 2 * v; });
    second.value(true);
    EXPECT_EQ(one->value(), 2);
    b.value(3);
    EXPECT_EQ(one->value(), 3);
    EXPECT_EQ(twice->value(), 6);
}

TEST(Calculate, OutlivesTheCellsThatItReads) {
    auto cell = MakeCell(1);
    // The formula holds the cell weakly, so the cell can go before the subscription on it is
    // disposed.
    const auto next =
        Calculate([cell = std::weak_ptr(cell)] { return cell.expired() ? 0 : cell.lock()->value() + 1; });
    const Subscription subscription = next->ListenUpdates([](int) {});
    cell = nullptr;
    subscription.Dispose();
    EXPECT_EQ(next->value(), 0);
}
