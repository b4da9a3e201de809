#pragma once

#include "backend/model/BaseElement.h"
#include "backend/model/Item.h"

#include <memory>

namespace GameCore::Data::ProfileModel {

class Character;

/// A numbered place of an inventory.
class ItemSlot : public BaseElement {
public:
    ItemSlot(int number, ProfileModel::Character* equipped) : BaseElement(number), owner(equipped) {}

    /// Null for none. In a role inventory it is a new object after every sync.
    const ICell<std::shared_ptr<Item>>& Object() const { return object; }
    void Object(std::shared_ptr<Item> v) { object.value(std::move(v)); }

    bool Holds(int itemId) const { return object.value() && object.value()->Id() == itemId; }
    bool IsEmpty() const { return !object.value() || Holds(0); }
    /// Null in a role inventory.
    ProfileModel::Character* Character() const { return owner; }

    void PrepareBeforeSaving() override { saved = IsEmpty() ? nullptr : object.value(); }
    void PrepareAfterLoading() override { object.value(saved); }

private:
    ProfileModel::Character* owner;
    Cell<std::shared_ptr<Item>> object;
    std::shared_ptr<Item> saved;
};

} // namespace GameCore::Data::ProfileModel
