/*
 * Keeps a player's item slots and carries an item from pickup to its last use. Slots are
 * replicated as instance ids, and a change of a slot leads to OnSlotChanged, which releases the
 * item that left. TriggerItem checks possession and cooldown and then hands the item to its
 * ability, while UseItem takes away the consumed unit. Start launches the periodic updates, and
 * Dispose ends them.
 */
#include "simulation/gameplay/items/PlayerItems.h"

#include "engine/core/Make.h"
#include "messages/serverProtocol.pb.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/BindHistoric.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/items/BaseItemAbility.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/ItemFactory.h"
#include "simulation/match/IGameHost.h"
#include "simulation/objects/DropObject.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/replication/GameInstanceStateCustom.h"
#include "simulation/world/Level.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace GameCore::Common::Game::Items {

namespace {

constexpr float GraphUpdatePeriod = 0.3f;

} // namespace

PlayerItems::PlayerItems(PlayerObject& owner)
    : GroupCooldowns(Engine::Make<ItemGroupCooldowns>()), player(&owner) {
    for (std::size_t i = 0; i < SlotCount; ++i) {
        // The first function turns an item into the id that is sent, the second turns a received
        // id back into an item. The id 0 stands for an empty slot, so no real item may have it.
        const auto slot = std::make_shared<Data::GameInstanceStateCustom<BaseItem*, std::int32_t>>(
            [](const BaseItem* item) { return item ? item->instanceId() : 0; },
            [this](std::int32_t instanceId) { return ReceiveItem(instanceId); });
        BindHistoric(*slot, [this](BaseItem* before, BaseItem* now) {
            OnSlotChanged(before, now);
        }).AddTo(tails);
        slotCells.push_back(slot);
        members.push_back(slot);
    }
    // The position in this list decides the replication key: the four slots come first, then the
    // cooldowns. Both ends must build the same order.
    members.push_back(GroupCooldowns);
    // This looks at all SlotCount slots, not just at those the slot property allows, as
    // GetEmptySlot does.
    hasEmptySlot = MergeAnyTrue(slotCells, [](const BaseItem* item) { return !item; });
}

void PlayerItems::Start() {
    Tools::RoutineScheduler& scheduler = player->level->scheduler;
    // Only the server refreshes UpdateGraph, but both sides count the cooldowns down, so that
    // coroutine is started for either.
    if (IsServer()) {
        scheduler.StartCoroutine(UpdateGraphCoro(GraphUpdatePeriod))->AddTo(tails);
        GroupCooldowns->InitServer();
    } else {
        GroupCooldowns->InitClient();
    }
    scheduler.StartCoroutine(UpdateGroupCooldowns())->AddTo(tails);
}

void PlayerItems::Dispose() {
    // The collector goes first, as it holds the coroutines that work on UpdateGraph and
    // GroupCooldowns, and the slot bindings.
    tails.Dispose();
    UpdateGraph.Dispose();
    ClearSums();
    GameInstanceStateComplex::Dispose();
}

bool PlayerItems::TriggerItem(BaseItem* item) {
    if (!item || !HasItem(*item)) return false;
    // An auto-cast item is toggled without a look at its group's cooldown. One that isn't usable
    // is refused and keeps its selection as it was.
    if (item->AutoCast()) return item->Usable() && ToggleAutoCast(*item);
    if (GroupCooldowns->GetGroupCooldownCell(item->CooldownGroup())->value() > 0) return false;
    item->ApplyClient();
    // After ApplyClient, an item that wants no ability, or isn't usable, counts as triggered.
    // Otherwise the result depends on whether its ability finds a target.
    return item->DontTriggerAbilityOnClientApply() || !item->Usable() || StartAbilityOf(*item);
}

bool PlayerItems::StartAbilityOf(BaseItem& item) {
    Abilities::BaseItemAbility* const ability = item.Ability();
    if (!ability) return false; // an item of the other role
    // The source is set before the target status is read, and taken back if there is no target, so
    // a refused use leaves no item behind in the ability.
    ability->ItemSource.value(&item);
    const auto* const status = ability->AvailableTargetStatus()->value();
    if (!status) {
        ability->ItemSource.value(nullptr);
        return false;
    }
    player->playerAbilities->StartAbilityImmediately(ability, status->Target(), item.dropObject);
    return true;
}

bool PlayerItems::ToggleAutoCast(BaseItem& item) {
    // This has to be remembered first, since both branches change autoCastItem.
    const bool wasSelected = autoCastItem == &item;
    wasSelected ? UnselectItemAsAutoCast() : SelectItemAsAutocast(item);
    return !wasSelected;
}

void PlayerItems::SelectItemAsAutocast(BaseItem& item) {
    // The old item must be cleared before the new one is set: if both use the same ability,
    // clearing it afterwards would erase the new source.
    UnselectItemAsAutoCast();
    autoCastItem = &item;
    item.Ability()->ItemSource.value(&item);
    item.SelectedAsAutoCastItem.value(true);
}

void PlayerItems::UnselectItemAsAutoCast() {
    // The member is emptied before the cells change, so code that reacts to them and calls this
    // again finds nothing selected.
    BaseItem* const item = std::exchange(autoCastItem, nullptr);
    if (!item) return;
    item->SelectedAsAutoCastItem.value(false);
    // An ability drops an item that has lost its carrier by itself.
    if (auto* const ability = item->Ability()) ability->ItemSource.value(nullptr);
}

void PlayerItems::AddItem(BaseItem& item, std::size_t slotNumber) {
    if (!IsServer() || slotNumber >= SlotCount) return;
    // The carrier is set before the slot, so whoever reacts to the slot sees an item that already
    // has its carrier.
    item.carrier.value(player);
    slotCells[slotNumber]->value(&item);
}

void PlayerItems::UseItem(BaseItem& item) {
    // Unlimited items are neither reported nor counted down.
    if (!(IsServer() || player->IsBot()) || item.unlimited().value()) return;
    SendUseItem(item.item.id);
    item.count().value(item.count().value() - 1);
    // A count of 2 becomes 1 and the item stays. A count of 1 becomes 0, the slot is emptied, and
    // OnSlotChanged then takes the carrier away.
    if (item.count().value() > 0) return;
    for (const auto& slot : slotCells) {
        if (slot->value() == &item) slot->value(nullptr);
    }
}

void PlayerItems::SendUseItem(std::int32_t itemId) const {
    Net::Rest::Server::Game_UseItem use;
    use.set_userid(player->playerData()->userId);
    use.set_charid(player->playerData()->characterId);
    use.set_itemid(itemId);
    player->level->GameHost->SendUseItem(use);
}

BaseItem* PlayerItems::ReceiveItem(std::int32_t instanceId) {
    // An id without a drop gives null as well, just like an empty slot.
    const DropObject* const drop = instanceId == 0 ? nullptr : player->level->GetDrop(instanceId);
    BaseItem* const item = drop ? drop->Item() : nullptr;
    if (item) item->carrier.value(player);
    return item;
}

void PlayerItems::OnSlotChanged(BaseItem* before, BaseItem* now) {
    // An item that still sits in another slot has only been moved, so it keeps its carrier and its
    // selection.
    if (!before || before == now || HasItem(*before)) return;
    if (before == autoCastItem) UnselectItemAsAutoCast();
    // The item may have a new carrier by now, which must not be cleared.
    if (before->carrier.value() == player) before->carrier.value(nullptr);
}

PlayerItems::Slot* PlayerItems::GetEmptySlot() const {
    // A part of a slot counts as a whole one: 2.3 allows three slots. A value of 6 is still
    // limited to SlotCount, and 0 allows none.
    const float usable = std::ceil(player->GetProperty(CharacterPropertyEnum::slot)->value());
    for (std::size_t i = 0; i < SlotCount && static_cast<float>(i) < usable; ++i) {
        if (!slotCells[i]->value()) return slotCells[i].get();
    }
    return nullptr;
}

std::shared_ptr<ICell<bool>> PlayerItems::carrierCanPickDrop() const {
    return Map(player->state, [](PlayerState state) {
        return state < PlayerState::Stunned || state == PlayerState::Disconnected;
    });
}

BaseItem* PlayerItems::GetItemOfType(std::type_index type) const {
    for (const auto& slot : slotCells) {
        BaseItem* const item = slot->value();
        // typeid looks at the object's real class, so a search for HealItem doesn't find a MedKit.
        // The static_cast in the template relies on this exact match.
        if (item && type == typeid(*item)) return item;
    }
    return nullptr;
}

bool PlayerItems::HasItem(const BaseItem& item) const {
    return std::ranges::any_of(slotCells, [&](const auto& slot) { return slot->value() == &item; });
}

const std::vector<std::type_index>& PlayerItems::AllItemTypes() { return ItemFactory::Types(); }

bool PlayerItems::IsServer() const { return player->isServer(); }
bool PlayerItems::IsLocal() const { return player->isLocal; }

std::vector<BaseItem*> PlayerItems::items() const {
    std::vector<BaseItem*> held;
    for (const auto& slot : slotCells) {
        if (slot->value()) held.push_back(slot->value());
    }
    return held;
}

auto PlayerItems::Contributors() -> std::vector<Contributor> {
    std::vector<Contributor> contributors;
    for (BaseItem* const item : items()) contributors.push_back({item, item->InStock()});
    return contributors;
}

auto PlayerItems::Places() -> CarrierCells {
    CarrierCells places;
    for (const auto& slot : slotCells) {
        // The explicit return type makes a cell of the property interface instead of a cell of
        // BaseItem pointers. An empty slot stays null.
        places.push_back(Map(slot, [](BaseItem* item) -> Properties::IPropertyCarrier* { return item; }));
    }
    return places;
}

Engine::Routine PlayerItems::UpdateGraphCoro(float period) {
    while (true) {
        UpdateGraph.Update();
        co_yield player->level->scheduler.WaitSeconds(period);
    }
}

Engine::Routine PlayerItems::UpdateGroupCooldowns() {
    while (true) {
        // The time step is read anew after each wait, so every pass subtracts the length of its
        // own update.
        GroupCooldowns->Update(player->level->timer.deltaTime());
        co_yield player->level->scheduler.WaitUpdate();
    }
}

} // namespace GameCore::Common::Game::Items
