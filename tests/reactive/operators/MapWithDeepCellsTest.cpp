/*
 * Checks a cell that maps a slot to an object and also tells of changes in chosen cells inside
 * that object. The cell moves its listening along when the slot gets another object, and gives
 * null when the conversion fails. The last two tests dispose of it from inside a change or from
 * the deleter of the object it holds.
 */
#include "reactive/operators/MapWithDeepCells.h"

#include "reactive/cells/Cell.h"
#include "reactive/operators/Aggregates.h"

#include <gtest/gtest.h>
#include <memory>
#include <string>

using namespace Quillmoss;

namespace {

struct Item {
    virtual ~Item() = default;
};
struct Key : Item {
    explicit Key(char letter) : name(letter) {}
    char name;
    Cell<bool> allow;
    std::shared_ptr<Cell<int>> uses = MakeCell(1);
};

// Gives null for an item that is not a Key as well as for a null one, so the cell below can hold
// null.
auto AsKey(const std::shared_ptr<Item>& item) { return std::dynamic_pointer_cast<Key>(item); }

} // namespace

TEST(MapWithDeepCells, TellsOfChangesInsideTheObjectThatItHas) {
    const auto a = std::make_shared<Key>('a'), b = std::make_shared<Key>('b');
    Cell<std::shared_ptr<Item>> slot(a);
    const auto key = MapWithDeepCells(slot, AsKey, &Key::allow, &Key::uses);
    // Computed from the deep cell, so it hears changes of allow without listening to it itself. A
    // null key counts as not true, and the function is not called for it.
    const auto allowed =
        MergeAnyNotNullAndTrue(std::vector{key}, [](const auto& k) { return k->allow.value(); });
    std::string heard;
    const Subscription subscription = key->Bind([&](const auto& k) { heard += k ? k->name : '-'; });
    allowed->ListenUpdates([&](bool v) { heard += v ? '1' : '0'; });
    const auto hear = [&](auto happens) {
        heard.clear();
        happens();
        return heard;
    };
    EXPECT_EQ(hear([&] { a->allow.value(true); }), "a1");
    // The key is told again though it is the same object; allowed stays true and is silent.
    EXPECT_EQ(hear([&] { a->uses->value(2); }), "a");
    EXPECT_EQ(hear([&] { slot.value(b); }), "b0");
    EXPECT_EQ(hear([&] { a->allow.value(false); }), "");
    EXPECT_EQ(hear([&] { b->allow.value(true); }), "b1");
    // A plain Item gives no Key, hence '-' for null, and allowed falls back to false.
    EXPECT_EQ(hear([&] { slot.value(std::make_shared<Item>()); }), "-0");
    subscription.Dispose();
    // The key's own listener has ended, but allowed still hears: b was left with allow true.
    EXPECT_EQ(hear([&] { slot.value(b); }), "1");
}

TEST(MapWithDeepCells, CanBeDisposedByAChangeInsideItsObject) {
    const auto a = std::make_shared<Key>('a');
    a->uses = nullptr; // an object may lack one of the cells
    Cell<std::shared_ptr<Item>> slot(a);
    std::shared_ptr<ICell<std::shared_ptr<Key>>> key;
    // Added before the key listens, so that the key is disposed of during the change and before
    // its own turn. Its listener must then not be called.
    a->allow.ListenUpdates([&] { key->Dispose(); });
    key = MapWithDeepCells(slot, AsKey, &Key::allow, &Key::uses);
    key->ListenUpdates([] { FAIL(); });
    a->allow.value(true);
    EXPECT_EQ(key->value(), nullptr);
}

TEST(MapWithDeepCells, CanBeDisposedByTheEndOfItsObject) {
    std::shared_ptr<ICell<std::shared_ptr<Key>>> key;
    // Runs when the last reference goes. As that may be the derived cell's own, Dispose can enter
    // the cell while it is letting go of the object.
    const auto end = [&](Key* object) {
        key->Dispose();
        delete object;
    };
    Key* const object = new Key('a');
    Cell<std::shared_ptr<Item>> slot(std::shared_ptr<Key>(object, end));
    key = MapWithDeepCells(slot, AsKey, &Key::allow);
    // Reading makes the cell take a reference to the object. Without it, the object would be
    // deleted by the next line and the raw pointer used below would dangle.
    key->value();
    slot.value(nullptr); // now the derived cell is the last to have it, until it's read
    EXPECT_NO_THROW(object->allow.value(true));
    EXPECT_EQ(key->value(), nullptr);
}
