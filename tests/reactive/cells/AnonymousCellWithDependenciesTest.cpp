/*
 * Checks a computed cell that also follows cells found inside its current value. Getters pick
 * those cells from the value, so when the value is replaced the cell has to leave the old ones and
 * join the new ones. A change in one of them is told even though the value itself, a pointer,
 * stays the same.
 */
#include "reactive/cells/AnonymousCellWithDependencies.h"

#include "reactive/cells/Cell.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

namespace {

struct Carrier {
    std::shared_ptr<Cell<int>> speed = MakeCell(1);
};
using CarrierCell = AnonymousCellWithDependencies<std::shared_ptr<Carrier>>;

} // namespace

TEST(AnonymousCellWithDependencies, TellsWhenACellOfItsValueChanges) {
    auto first = std::make_shared<Carrier>(), second = std::make_shared<Carrier>();
    auto source = MakeCell(first);
    // The second getter finds no cell for any value, which is allowed and adds nothing to follow.
    const auto cell = std::make_shared<CarrierCell>(
        [&] { return source->value(); },
        std::vector<CarrierCell::DependencyGetter>{
            [](const auto& carrier) { return carrier->speed; }, [](const auto&) { return nullptr; }},
        Cells{source});
    std::vector<Carrier*> heard;
    int marked = 0;
    // Bind calls the listener at once, which accounts for the first entry in heard.
    const Subscription subscription =
        cell->Bind([&](const auto& carrier) { heard.push_back(carrier.get()); });
    cell->Dirty().Listen([&] { ++marked; });
    // The carrier stays the same object, so comparing old and new values would hide this change.
    // The listener must be called all the same.
    first->speed->value(2);
    EXPECT_THAT(heard, ElementsAre(first.get(), first.get()));
    EXPECT_EQ(marked, 1);
    EXPECT_FALSE(cell->IsDirty());

    source->value(second);
    // The first carrier has been replaced and no longer counts. The switch and the second
    // carrier's own change add one entry each, four in all.
    first->speed->value(3);
    second->speed->value(2);
    EXPECT_THAT(heard, ElementsAre(first.get(), first.get(), second.get(), second.get()));
    subscription.Dispose();
    // The first getter reads through its carrier, so it must not be called for a null value.
    source->value(nullptr);
    EXPECT_EQ(cell->value(), nullptr);
    second->speed->value(3);
    EXPECT_EQ(heard.size(), 4u);
    EXPECT_EQ(cell->graphLayer(), 0);
}

TEST(AnonymousCellWithDependencies, IsComputedAtEveryReadWithoutInputs) {
    auto now = std::make_shared<Carrier>();
    const auto cell = std::make_shared<CarrierCell>(
        [&] { return now; },
        std::vector<CarrierCell::DependencyGetter>{[](const auto& carrier) { return carrier->speed; }},
        Cells());
    cell->ListenUpdates([] { ADD_FAILURE() << "it follows nothing"; });
    EXPECT_EQ(cell->value(), now);
    now->speed->value(2);
    // The variable is no cell and can't announce the new carrier. The next read finds it because
    // the function runs again.
    now = std::make_shared<Carrier>();
    EXPECT_EQ(cell->value(), now);
}
