/*
 * Draws what lies in one slot and reports when its tile is dropped. `Follow` binds to the slot's
 * item, `ShowItem` to that item's count, and `ShowCount` decides how the tile looks. The two
 * collectors mirror this nesting: one lasts for the slot, the other for the item in it. Whether
 * the tile is active is also the answer of `HasItem`, on which the item id and the dragging
 * depend. What a drop means is left to the listeners of `onDrop`.
 */
#include "app/menus/character/equipment/ItemView.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/VarnickLongPress.h"
#include "app/common/kit/Varnick_SimpleDragObject.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "backend/model/ItemSlot.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/controls/DragObject.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Map.h"

#include <limits>

namespace GameCore::UI {
namespace {

constexpr float UsedUpAlpha = 0.3f;

} // namespace

// clang-format off
const Engine::FieldTable ItemView::fields = Engine::Describe<ItemView>("ItemView")
    .Field("tile", &ItemView::tile)
    .Field("Frame", &ItemView::Frame)
    .Field("Tint", &ItemView::Tint)
    .Field("Icon", &ItemView::Icon)
    .Field("Count", &ItemView::Count)
    .Field("showsUsedUp", &ItemView::showsUsedUp);
// clang-format on

void ItemView::Follow(Data::ProfileModel::ItemSlot* shown) {
    _connections.Dispose();
    slot = shown;
    if (!slot) return ShowItem(nullptr);
    // The slot's own `IsEmpty` decides whether there is something to show, not the pointer alone.
    slot->Object()
        .Bind([this](const auto& item) { ShowItem(slot->IsEmpty() ? nullptr : item.get()); })
        .AddTo(_connections);
}

void ItemView::Highlight(bool isSelected) { Frame->active(isSelected); }

int ItemView::ItemId() const { return HasItem() ? slot->Object().value()->Id() : -1; }

float ItemView::DistanceTo(const ItemView& dragged) const {
    if (!works()) return std::numeric_limits<float>::infinity();
    // The distance is measured in this place's own space, from its origin to the dragged tile, so
    // a scaled screen does not alter the reach.
    return transform().InverseTransformPoint(dragged.tile->transform().position()).Distance({});
}

void ItemView::onCreate() {
    const auto drag = object()->Get<Varnick::Tools::Varnick_SimpleDragObject>();
    drag->onDragStart.Add(this, &ItemView::Lift);
    drag->onDragEnd.Add(this, &ItemView::Drop);
}

void ItemView::ShowItem(const Data::ProfileModel::Item* item) {
    // The previous item's count must stop reporting here, or it would go on overwriting this tile.
    _itemConnections.Dispose();
    if (!item) return ShowTile(false);

    Icon->sprite(MainResourcesCollection::GetItem_Icon(item->Id()));
    Tint->color = Icon->sprite().iconColor;
    SetActive(Count->object(), Map(item->Unlimited(), std::logical_not())).AddTo(_itemConnections);
    item->Count().Bind([this](int pieces) { ShowCount(pieces); }).AddTo(_itemConnections);
}

void ItemView::ShowCount(int pieces) {
    // At 0 pieces the tile is hidden, or with `showsUsedUp` stays visible with icon and count at
    // 0.3.
    ShowTile(pieces > 0 || showsUsedUp);
    Count->text(std::to_string(pieces));
    Count->alpha(pieces > 0 ? 1 : UsedUpAlpha);
    Icon->alpha(Count->alpha());
}

void ItemView::ShowTile(bool isShown) {
    tile->active(isShown);
    // This has to follow the line above, because `ItemId` looks at whether the tile is active. A
    // hidden tile passes on -1.
    object()->Get<Varnick::Tools::VarnickLongPress>()->itemId = ItemId();
}

void ItemView::Lift() {
    if (!HasItem()) return;
    AudioManager::Play(AudioList::MenuItemDrag);
    Highlight(false);
}

void ItemView::Drop() {
    // A drag also ends when the screen is hidden, which must not move the item.
    if (HasItem() && works() && !object()->Get<Engine::DragObject>()->wasCutOff()) onDrop.Raise();
}

} // namespace GameCore::UI
