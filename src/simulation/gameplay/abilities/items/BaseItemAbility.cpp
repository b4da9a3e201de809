/*
 * Connects an item to an ability of its carrier and runs the use. Setting ItemSource wires the
 * item's validation cells into the ability's checks; clearing it, or the item changing hands,
 * undoes that. A trigger copies the item to lastSource, Process runs ProcessInner, and ApplyItem
 * hands the current target to that item. ItemSource thus decides what can be used next, while
 * lastSource belongs to the use already running.
 */
#include "simulation/gameplay/abilities/items/BaseItemAbility.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/gameplay/items/BaseItem.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/objects/DropObject.h"
#include "simulation/players/PlayerObject.h"
#include "tools/RoutineScheduler.h"

namespace GameCore::Common::Game::Abilities {

namespace {

/// A check that the item supplies is false here: the item's own cell makes it true.
class BaseItemAbilityTargetStatus final : public BaseAbilityTargetStatus {
public:
    using BaseAbilityTargetStatus::BaseAbilityTargetStatus;

private:
    // With the defaults, this check starts false and the distance check below is a constant true.
    SharedCell<bool> Check_IsTargetValid() override {
        return Constant(!itemAbility().ItemOverridesTargetValidation());
    }
    SharedCell<bool> Check_IsTargetWithinAvailableRange() override {
        return Constant(!itemAbility().ItemOverridesAvailableDistanceValidation());
    }
    VisibilityBlock blockedBy() const override { return VisibilityBlock::ThrowAbilityBlock; }

    const BaseItemAbility& itemAbility() const { return static_cast<const BaseItemAbility&>(*Ability()); }
};

} // namespace

Items::BaseItem* ItemOf(const GameInstance* source) {
    const auto* const drop = dynamic_cast<const DropObject*>(source);
    return drop ? drop->Item() : nullptr;
}

// A null source passes for an ordinary ability and fails for an item ability. A drop passes only
// if its item resolves to this very ability for the ability's carrier.
bool IsSourceOf(const BaseAbility& ability, const GameInstance* source) {
    if (!dynamic_cast<const BaseItemAbility*>(&ability)) return !source;
    const Items::BaseItem* const item = ItemOf(source);
    return item && item->AbilityOf(*ability.carrier) == &ability;
}

BaseItemAbility::BaseItemAbility(std::int16_t id, Items::ItemGroupTypes group, Concealment onUse)
    : BaseAbility({.id = id, .name = {}}), itemGroup(group), concealment(onUse) {}

void BaseItemAbility::Activate(PlayerObject& player, CellsGraph& parentGraph) {
    BaseAbility::Activate(player, parentGraph);
    ItemSource.Bind([this](Items::BaseItem* item) { OnItemSourceChanged(item); }).AddTo(connections);
}

std::shared_ptr<IAbilityTargetStatus>
BaseItemAbility::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<BaseItemAbilityTargetStatus>(*this, target, parentGraph);
}

SharedCell<bool> BaseItemAbility::Check_IsCarrierInValidState() {
    return AllInGraph(UpdateGraph(), BaseAbility::Check_IsCarrierInValidState(), carrierValidation);
}

// Cooldowns are kept per item group, so abilities of one group block each other on the same
// carrier. Exactly 0 seconds left counts as ready.
SharedCell<bool> BaseItemAbility::Check_IsInCooldown() {
    const auto remaining = carrier->playerItems->GroupCooldowns->GetGroupCooldownCell(itemGroup);
    return MapInGraph(remaining, UpdateGraph(), [](float seconds) { return seconds > 0; });
}

SharedCell<bool> BaseItemAbility::Check_IsActive() { return Not(Is(ItemSource, nullptr)); }

void BaseItemAbility::OnItemSourceChanged(Items::BaseItem* item) {
    // The old item's listener must go first, or that item changing hands later would clear the new
    // ItemSource.
    itemDisp.Dispose();
    CurrentSource = item ? item->dropObject : nullptr;
    // Without an item-supplied check this is true and adds no restriction; otherwise it is false
    // until Adopt connects the item's cell.
    carrierValidation.value(!ItemOverridesCarrierValidation());
    item ? Adopt(*item) : DropValidations();
}

void BaseItemAbility::Adopt(Items::BaseItem& item) {
    const auto dropWhenLost = [this](const PlayerObject* holder) {
        // Losing the item empties ItemSource, which makes the ability inactive.
        if (holder != carrier) ItemSource.value(nullptr);
    };
    item.carrier.ListenUpdates(dropWhenLost).AddTo(itemDisp);
    item.OverrideCarrierValidation(*carrier, carrierValidation);
    for (const auto& status : GetAllTargetStatuses()) {
        GameInstance& target = *status->Target();
        item.OverrideTargetValidation(target, status->TargetValidation());
        item.OverrideAvailableDistanceValidation(*carrier, target, status->AvailableDistanceValidation());
    }
}

// Writing a value also detaches the item's cell.
void BaseItemAbility::DropValidations() {
    for (const auto& status : GetAllTargetStatuses()) {
        status->TargetValidation().value(false);
        status->AvailableDistanceValidation().value(false);
    }
}

void BaseItemAbility::OnTriggered(GameInstance*) {
    // When ItemSource is already empty, the item is taken from the drop in CurrentSource.
    lastSource = ItemSource.value() ? ItemSource.value() : ItemOf(CurrentSource);
}

void BaseItemAbility::CancelInner() { ItemSource.value(nullptr); }

Engine::Routine BaseItemAbility::Process() {
    // Done() waits for ProcessInner, so a subclass that pauses there keeps the use running for
    // that long.
    co_yield StartForUse(ProcessInner());
    Done();
}

Engine::Routine BaseItemAbility::ProcessInner() {
    ApplyItem();
    co_return;
}

// Needs a lastSource set by OnTriggered and a player as the current target, since the cast is
// unchecked.
void BaseItemAbility::ApplyItem() const { lastSource->Apply(static_cast<PlayerObject&>(*currentTarget())); }

} // namespace GameCore::Common::Game::Abilities
