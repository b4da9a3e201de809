/*
 * Lets the player drag items between a role's stock and a character's equipment. The views raise
 * `onDrop`, and the two drop methods look for a stock cell and an equipment place near the tile,
 * play a sound and send a request to the profile. They do not touch the tiles, which are redrawn
 * when their slots change. `OnCharacterChanged` points the stock cells at the inventory of the
 * character's role, while the equipment views are only wired and read here.
 */
#include "app/menus/character/equipment/UICharacterSelection_Inventory.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/menus/character/equipment/ItemView.h"
#include "app/menus/workshop/UIWorkShop.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/PointerTrigger.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Map.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

// Counted in the local units of the place, as `DistanceTo` returns them.
constexpr float NearDistance = 100;

/// The nearest place within reach of the dragged tile, or null.
const ItemView* DropTarget(const std::vector<Engine::Handle<ItemView>>& places, const ItemView& dragged) {
    const auto distance = [&](const auto& place) { return place->DistanceTo(dragged); };
    // Distances of 140, 60 and 85 pick the second place; 130 and 250 pick none. A hidden place is
    // infinitely far and so cannot be picked. The list must not be empty, since the result is
    // dereferenced.
    const auto nearest = std::ranges::min_element(places, {}, distance);
    return distance(*nearest) <= NearDistance ? nearest->get() : nullptr;
}

/// The backend would refuse an item for a closed equipment slot.
bool IsOpen(const ItemView* anchor) { return anchor && anchor->Slot(); }

} // namespace

// clang-format off
const Engine::FieldTable UICharacterSelection_Inventory::fields = Engine::Describe<UICharacterSelection_Inventory>("UICharacterSelection_Inventory")
    .Field("stock", &UICharacterSelection_Inventory::stock)
    .Field("equipment", &UICharacterSelection_Inventory::equipment)
    .Field("equipmentArea", &UICharacterSelection_Inventory::equipmentArea)
    .Field("lockedHint", &UICharacterSelection_Inventory::lockedHint)
    .Field("workshopBadge", &UICharacterSelection_Inventory::workshopBadge)
    .Field("WorkshopButton", &UICharacterSelection_Inventory::WorkshopButton);
// clang-format on

void UICharacterSelection_Inventory::onCreate() {
    for (const auto& cell : stock) WireStockCell(*cell);
    for (const auto& anchor : equipment) anchor->onDrop.Add([this, anchor] { DropFromEquipment(*anchor); });
    // The role is read at the press, so the button follows the selection without being wired
    // again.
    OnMenuClick(WorkshopButton, [this] { UIWorkShop::instance()->Init(shownCharacter().Role()); });
    CharacterFollower::onCreate();
}

void UICharacterSelection_Inventory::OnCharacterChanged(
    Character& character, IConnectionCollector& bindings) {
    // The cells are about to show another stock, in which the old highlight would mark an
    // unrelated item.
    SelectElement(nullptr);
    auto& inventory = Data::Profile::Current().InventoryOf(character.Role());
    // Inventory slots are numbered from 1, so the first cell follows slot 1. The order of `stock`
    // thus decides which slot appears where.
    for (int id = 1; const auto& cell : stock) cell->Follow(&inventory.Get(id++));

    SetActive(equipmentArea, character.Unlocked()).AddTo(bindings);
    SetActive(lockedHint, Map(character.Unlocked(), std::logical_not())).AddTo(bindings);
    SetActive(workshopBadge, character.ItemCanBeCollected()).AddTo(bindings);
}

void UICharacterSelection_Inventory::WireStockCell(ItemView& cell) {
    cell.onDrop.Add([this, &cell] { DropFromStock(cell); });
    cell.object()
        ->Get<Engine::PointerTrigger>()
        ->on(Engine::PointerEventKind::Down)
        .Add([this, &cell](const auto&) {
            // Selection happens on the press, before a drag can start, and `Lift` then removes the
            // highlight. Pressing an empty cell leaves the selection as it was.
            if (cell.HasItem()) SelectElement(&cell);
        });
    cell.object()->Get<Engine::Button>()->onClick.Add([&cell] {
        if (cell.HasItem()) AudioManager::Play(AudioList::MenuClick);
    });
}

void UICharacterSelection_Inventory::SelectElement(const ItemView* selected) {
    // One pass sets the new highlight and clears the old one. Null matches no cell and clears them
    // all.
    for (const auto& cell : stock) cell->Highlight(cell.get() == selected);
}

void UICharacterSelection_Inventory::DropFromStock(const ItemView& dragged) {
    const ItemView* const cell = DropTarget(stock, dragged);
    const ItemView* const anchor = DropTarget(equipment, dragged);
    AudioManager::Play(cell || anchor ? AudioList::MenuItemDrop : AudioList::MenuItemFly);
    // The dragged cell is itself among the candidates, so a tile let go near its own place finds
    // that place. This counts as a drop for the sound but moves nothing.
    if (cell == &dragged) return;

    Data::Profile& profile = Data::Profile::Current();
    const Character& character = shownCharacter();
    // A stock cell wins when an equipment place is within reach as well.
    if (cell)
        profile.RequestMoveItem(character.Role(), dragged.Slot(), cell->Slot());
    else if (IsOpen(anchor))
        profile.RequestSetItem(character.Id(), anchor->Slot()->Id(), dragged.ItemId());
}

void UICharacterSelection_Inventory::DropFromEquipment(const ItemView& dragged) {
    const ItemView* const cell = DropTarget(stock, dragged);
    const ItemView* const anchor = DropTarget(equipment, dragged);
    AudioManager::Play(cell || anchor ? AudioList::MenuItemDrop : AudioList::MenuItemFly);

    Data::Profile& profile = Data::Profile::Current();
    const Character& character = shownCharacter();
    const int from = dragged.Slot()->Id();
    // An item released away from every place goes back to the stock, but only if there is room.
    // Otherwise no request is sent and it stays equipped.
    const bool stockHasRoom = profile.InventoryOf(character.Role()).GetFirstEmptySlot();
    // Any stock cell will do, as the request names only the equipment slot to clear, with 0 in
    // place of an item id, and not the cell that was hit.
    if (cell || (!anchor && stockHasRoom))
        profile.RequestSetItem(character.Id(), from, 0);
    else if (IsOpen(anchor))
        profile.RequestSetItemInstant(character.Id(), anchor->Slot()->Id(), dragged.ItemId(), from);
}

} // namespace GameCore::UI
