/*
 * Checks cells whose value is computed from other cells. A change of an input marks such a cell
 * dirty, and the function runs when someone reads it or when listeners have to be told. A good
 * part of the tests is about lifetime: a cell can be disposed or destroyed by its own function, by
 * its value or by a listener while one of its methods is still running, and that method has to
 * finish without touching it. Such tests hold a plain reference to the cell, because the pointer
 * to it becomes empty on the way.
 */
#include "reactive/cells/AnonymousCell.h"

#include "reactive/cells/Cell.h"
#include "reactive/detail/Derive.h"
#include "reactive/operators/Conditions.h"
#include "reactive/operators/Hold.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/MapWithDeepCells.h"
#include "reactive/operators/Merge.h"

#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

using namespace Quillmoss;
using ::testing::ElementsAre;

namespace {

/// A cell that counts how often it's computed.
struct Sum {
    // The function keeps a pointer to this object, so a Sum must stay where it is for as long as
    // its cell can be computed.
    template <class... C>
    explicit Sum(const C&... cells)
        : cell(Derive(
              [this](const auto&... values) {
                  ++computed;
                  return (values + ...);
              },
              cells...)) {}

    // Declared before cell, so that it is zero before the function can first run.
    int computed = 0;
    std::shared_ptr<ICell<int>> cell;
};

} // namespace

TEST(AnonymousCell, IsComputedOncePerChangeAndOnlyWhenRead) {
    auto a = MakeCell(1), b = MakeCell(2);
    Sum sum(a, b);
    int marked = 0;
    // Counts the marks. The two writes below give one mark, because the cell is still dirty at the
    // second and nobody has read it in between.
    sum.cell->Dirty().Listen([&] { ++marked; });
    EXPECT_EQ(sum.cell->value() + sum.cell->value(), 6);
    EXPECT_EQ(sum.computed, 1);
    a->value(5);
    b->value(6);
    EXPECT_EQ(marked, 1);
    EXPECT_EQ(sum.computed, 1);
    // The first listener needs a current value to compare with later ones, which costs one
    // computation. The other two find the cell clean and share it.
    for (int i = 0; i < 3; ++i) sum.cell->ListenUpdates([](int) {});
    EXPECT_EQ(sum.computed, 2);
    // All three listeners are told, and the new sum is still computed once.
    a->value(7);
    EXPECT_EQ(sum.computed, 3);
}

TEST(AnonymousCell, TellsEachListenerItsOwnChanges) {
    auto a = MakeCell(1), b = MakeCell(2);
    Sum sum(a, b);
    std::string heard;
    sum.cell->ListenUpdates([&](int v) { heard += "n" + std::to_string(v) + " "; });
    a->value(2);
    // The sum is 4 by now, so this listener hears the fall to 3 and nothing of the 4. Pre puts it
    // ahead of the older one: "p3 n3".
    sum.cell->ListenUpdates([&](int v) { heard += "p" + std::to_string(v) + " "; }, Priority::Pre);
    b->value(1); // the sums are 3, 4, 3
    EXPECT_EQ(heard, "n4 p3 n3 ");
}

TEST(AnonymousCell, IsOneLayerAboveItsHighestParent) {
    auto a = MakeCell(1);
    // The parents of two lie on layers 1 and 0. The highest counts, which gives 1 + 1 = 2.
    Sum one(a), two(one.cell, a);
    EXPECT_EQ(one.cell->graphLayer(), 1);
    EXPECT_EQ(two.cell->graphLayer(), 2);
    EXPECT_EQ(Derive([] { return 1; })->graphLayer(), 0);
}

TEST(AnonymousCell, WithoutParentsIsComputedAlwaysOrAsAListOnce) {
    int source = 1;
    const auto always = Derive([&] { return source; });
    // An empty list means that the inputs are known and there are none, so the first value is
    // kept. Without a list, as above, the inputs are unknown and each read computes anew.
    const auto once = DeriveFromList({}, [&] { return source; });
    const auto above = Map(always, [](int v) { return v * 10; });
    EXPECT_EQ(always->value() + once->value() + above->value(), 12);
    source = 2;
    EXPECT_EQ(always->value(), 2);
    EXPECT_EQ(once->value(), 1);
    // No mark can reach this cell, since always has no parents to send one, yet it must not keep
    // its old 10.
    EXPECT_EQ(above->value(), 20);
}

TEST(AnonymousCell, IsComputedAgainAfterAFailure) {
    auto a = MakeCell(0);
    bool fails = true;
    const auto cell = Map(a, [&](int) { return fails ? throw std::runtime_error("fails") : 1; });
    EXPECT_THROW(cell->value(), std::runtime_error);
    // No input changes here. The second read succeeds only if the failed one left the cell
    // uncomputed.
    fails = false;
    EXPECT_EQ(cell->value(), 1);
}

TEST(AnonymousCell, MayBeLostWithItsOldValue) {
    struct Item {
        std::shared_ptr<ICell<std::shared_ptr<Item>>> active;
    };
    const auto isActive = MakeCell(true);
    auto item = std::make_shared<Item>();
    // The item owns the cell and the cell's stored value owns the item. The function holds it
    // weakly, so that the value alone closes the circle.
    item->active = Map(isActive, [weak = std::weak_ptr(item)](bool v) { return v ? weak.lock() : nullptr; });
    ICell<std::shared_ptr<Item>>& active = *item->active;
    const std::weak_ptr last = active.value();
    // From here on the item lives by the value inside its own cell.
    item = nullptr;
    EXPECT_FALSE(last.expired());
    isActive->value(false);
    // Computing null drops the old value, which destroys the item and with it the cell that is
    // being read. The result must not depend on the cell after that.
    EXPECT_EQ(active.value(), nullptr);
    EXPECT_TRUE(last.expired());
}

TEST(AnonymousCell, MayBeDisposedWhenOnlyItsValueOrFunctionOwnsIt) {
    struct Item {
        std::shared_ptr<ICell<std::shared_ptr<Item>>> self;
        std::shared_ptr<ICell<int>> uses;
    };
    using ItemCell = std::shared_ptr<ICell<std::shared_ptr<Item>>>;
    const auto isActive = MakeCell(true);
    // The circle is closed by the stored value, by the function and by the value of a cell that
    // also follows cells inside it.
    const std::function<ItemCell(const std::shared_ptr<Item>&)> ways[] = {
        [&](const auto& item) {
            return Map(isActive, [weak = std::weak_ptr(item)](bool) { return weak.lock(); });
        },
        [&](const auto& item) { return Map(isActive, [item](bool) { return item; }); },
        [&](const auto& item) {
            return MapWithDeepCells(
                isActive, [weak = std::weak_ptr(item)](bool) { return weak.lock(); }, &Item::uses);
        },
    };
    for (const auto& derive : ways) {
        auto item = std::make_shared<Item>();
        item->self = derive(item);
        // This read makes the cell store the item. Without it two of the ways would leave the item
        // without an owner below.
        const std::weak_ptr last = item->self->value();
        ICell<std::shared_ptr<Item>>& cell = *item->self;
        item = nullptr;
        EXPECT_FALSE(last.expired());
        // Dispose lets go of the last owner of the item, so the cell is destroyed inside its own
        // call.
        cell.Dispose();
        EXPECT_TRUE(last.expired());
    }
}

TEST(AnonymousCell, MayBeDisposedByItsFunction) {
    const auto object = std::make_shared<int>(1);
    std::shared_ptr<ICell<std::shared_ptr<int>>> cell;
    // The function disposes of the cell and then still returns an object. That result must not be
    // stored: the next read gives null and the object has one owner.
    cell = Derive([&](int) { return cell->Dispose(), object; }, MakeCell(1));
    cell->value();
    EXPECT_EQ(cell->value(), nullptr);
    EXPECT_EQ(object.use_count(), 1);
}

TEST(AnonymousCell, MayBeDisposedWhileItsInputsAreRead) {
    const auto source = MakeCell(1);
    std::shared_ptr<ICell<int>> sum;
    const auto first = [&](int v) {
        // Disposes of the sum while it is collecting its inputs, at the second reading, when the
        // source holds 2.
        if (v == 2) sum->Dispose();
        return v;
    };
    sum = Merge(Map(source, first), Map(source, std::negate()), std::plus());
    sum->value();
    source->value(2);
    sum->value();
    EXPECT_EQ(sum->value(), 0);
}

TEST(AnonymousCell, MayEndWhileItIsListenedTo) {
    const auto a = MakeCell(std::make_shared<int>(1));
    const auto atOnce = [&] { return Hold(AsStream(a), nullptr); }; // calls new listeners at once
    using Object = std::shared_ptr<int>;
    for (const bool isDropped : {false, true}) {
        // Both kinds follow more than one cell, so the cell can end while it is still subscribing
        // to its inputs.
        std::shared_ptr<ICell<Object>> cells[] = {
            Merge(atOnce(), atOnce(), [](const Object& v, const Object&) { return v; }),
            MapWithDeepCells(atOnce(), std::identity(), [](const Object&) { return MakeCell(1); }),
        };
        for (auto& cell : cells) {
            int calls = 0;
            // Stays usable for the call below even when end empties the pointer in the array.
            ICell<Object>& listenedTo = *cell;
            const auto end = [&] {
                ++calls;
                isDropped ? cell.reset() : cell->Dispose();
            };
            // The inputs call at once, so the cell ends inside ListenUpdates. The subscription
            // returned must still be disposable, and a second input must not call the listener
            // again.
            listenedTo.ListenUpdates(end).Dispose();
            EXPECT_EQ(calls, 1);
        }
    }
}

TEST(AnonymousCell, LeavesNothingOfAListenerWhoseLastValueCannotBeMade) {
    // A class inside a function can't use its ordinary local variables, so the switch is static.
    // It keeps its value between runs, hence the reset below.
    static bool fails;
    struct Fragile {
        Fragile() {
            if (fails) throw std::runtime_error("fails");
        }
        bool operator==(const Fragile&) const = default;
    };
    fails = false;
    const auto cell = Map(MakeCell(1), [](int) { return Fragile(); });
    // Set after the cell is made, so that the failure happens while the listener is being added.
    fails = true;
    EXPECT_THROW(cell->ListenUpdates([] {}), std::runtime_error); // the leak sanitizer sees what is left
}

TEST(AnonymousCell, SendsItsValueAtOnceAsAStream) {
    auto a = MakeCell(1);
    // Built from a function that subscribes and one that gives the value, without a list of
    // parents.
    AnonymousCell<int> cell(
        [&](const Reaction<int>& reaction, Priority p) { return a->ListenUpdates(reaction, p); },
        [&] { return a->value(); });
    // Listening to the cell as a stream calls the listener at once with the current value, which
    // ListenUpdates doesn't do. Hence 1 and 0 before the change, then 2 and 0.
    IStream<int>& stream = cell;
    std::vector<int> heard;
    stream.Listen([&](int v) { heard.push_back(v); });
    stream.Listen([&] { heard.push_back(0); });
    a->value(2);
    EXPECT_THAT(heard, ElementsAre(1, 0, 2, 0));
}

TEST(AnonymousCell, LeavesItsParentsWhenItIsDisposed) {
    auto a = MakeCell(1);
    const auto cell = std::make_shared<AnonymousCell<int>>([] { return 5; }, Cells{a});
    cell->Dispose();
    cell->Dispose();
    a->value(2);
    EXPECT_TRUE(cell->Disposed());
    // A disposed cell reads as the default value, so this gives 0 + 1 = 1 and not 5 + 1, and it
    // never tells of a change.
    const auto next = Map(cell, [](int v) { return v + 1; });
    next->ListenUpdates([](int) { FAIL(); });
    EXPECT_EQ(next->value(), 1);
}

TEST(AnonymousCell, KeepsItsInputsForItsHoldersOnly) {
    auto a = MakeCell(1);
    auto b = MakeCell(10);
    const std::weak_ptr<Cell<int>> first = a, second = b;
    auto sum = std::make_unique<Sum>(a, b);
    // The summing cell is now the sole owner of the second input.
    b = nullptr;
    EXPECT_FALSE(second.expired());

    std::vector<int> heard;
    auto doubled = Map(sum->cell, [](int v) { return v * 2; });
    doubled->ListenUpdates([&](int v) { heard.push_back(v); });
    // Just the cell is let go. The Sum has to stay, because its counter is still used when the
    // listener is told below.
    sum->cell = nullptr;
    doubled = nullptr;
    // The listener is still subscribed, but a subscription doesn't keep the inputs alive.
    EXPECT_TRUE(second.expired());
    a->value(2); // still heard, with the last value of b
    // The new first input and the remembered second one give (2 + 10) * 2 = 24.
    EXPECT_THAT(heard, ElementsAre(24));
    a = nullptr;
    EXPECT_TRUE(first.expired());
}
