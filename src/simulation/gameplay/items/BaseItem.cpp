/*
 * Connects an item with its carrier, the cooldown of its group and the checks of the ability that
 * uses it. A change of carrier drops the old subscriptions and makes the cooldown follow the new
 * player's. The override methods create a check on first request, keep it by instance id and feed
 * it to the ability's cell. Trigger and Apply take effect only on the server.
 */
#include "simulation/gameplay/items/BaseItem.h"

#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Map.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/objects/DropObject.h"
#include "simulation/objects/DropStatus.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelDistances.h"

namespace GameCore::Common::Game::Items {

// Runs apart from the constructor, where the virtual OnCarrierChangedInternal wouldn't reach the
// derived class.
void BaseItem::Constructed() {
    carrier.ListenUpdates([this](PlayerObject* player) { OnCarrierChanged(player); }).AddTo(tails);
}

void BaseItem::Dispose() {
    carrierTails.Dispose();
    tails.Dispose();
    carrierValidations.clear();
    targetValidations.clear();
    distanceValidations.clear();
    DropEntity::Dispose();
}

std::shared_ptr<Data::IDropStatus> BaseItem::CreateDropStatus(PlayerObject& player) {
    return std::make_shared<Data::ItemDropStatus>(player, *dropObject, player.playerItems->UpdateGraph);
}

Abilities::BaseItemAbility* BaseItem::Ability() const {
    return carrier.value() ? AbilityOf(*carrier.value()) : nullptr;
}

Cell<int>& BaseItem::count() const { return dropObject->count; }
Cell<bool>& BaseItem::unlimited() const { return dropObject->unlimited; }
std::int16_t BaseItem::instanceId() const { return dropObject ? dropObject->instanceId : 0; }

std::shared_ptr<ICell<bool>> BaseItem::InStock() const {
    return Map(count(), [](int left) { return left > 0; });
}

// Needs a carrier. The modifier is passed along so that the group can work out the unscaled total:
// a cooldown of 20 with modifier 0.8 leaves 16 to wait, out of 20.
void BaseItem::Trigger() {
    if (!isServer()) return;
    PlayerObject& player = *carrier.value();
    const float modifier = player.GetProperty(CharacterPropertyEnum::item_cd)->value();
    player.playerItems->GroupCooldowns->SetCooldown(CooldownGroup(), modifier * values().cooldown, modifier);
    player.playerItems->UseItem(*this);
}

void BaseItem::Apply(PlayerObject& target) {
    if (isServer()) ApplyInternal(target);
}

void BaseItem::OverrideCarrierValidation(GameInstance& user, Cell<bool>& validationCell) {
    if (!OverridesCarrierValidation()) return;
    // The first request inserts an empty entry, which is then filled; later ones reuse the cell.
    // On creation, a user who isn't a PlayerObject makes the cast throw.
    Validation& validation = carrierValidations[user.instanceId];
    if (!validation) validation = CreateCarrierValidationInternal(dynamic_cast<PlayerObject&>(user));
    validationCell.SetInputCell(validation);
}

void BaseItem::OverrideTargetValidation(GameInstance& target, Cell<bool>& validationCell) {
    if (!OverridesTargetValidation()) return;
    Validation& validation = targetValidations[target.instanceId];
    if (!validation) validation = CreateTargetValidation(dynamic_cast<PlayerObject&>(target));
    validationCell.SetInputCell(validation);
}

void BaseItem::OverrideAvailableDistanceValidation(
    GameInstance& user, GameInstance& target, Cell<bool>& validationCell) {
    if (!OverridesAvailableDistance()) return;
    Validation& validation = distanceValidations[{user.instanceId, target.instanceId}];
    if (!validation) {
        // The range is read once, when the check is created, while the distance stays live. A
        // target exactly at the range counts as in reach.
        validation =
            Map(user.level->levelDistances->GetDistanceCell(user, target),
                [range = Range()](float d) { return d <= range; });
    }
    validationCell.SetInputCell(validation);
}

// An item that returns true from OverridesCarrierValidation must override this too, or its ability
// gets a check that is false for everyone.
BaseItem::Validation BaseItem::CreateCarrierValidationInternal(PlayerObject&) const {
    return StaticCell<bool>::Intern(false);
}

BaseItem::Validation BaseItem::CreateTargetValidation(PlayerObject&) const {
    return StaticCell<bool>::Intern(false);
}

BaseItem::Validation BaseItem::Lacks(const PlayerObject& target, std::type_index effect) {
    return Map(target.playerEffects->GetEffect(effect)->active(), [](bool on) { return !on; });
}

void BaseItem::OnCarrierChanged(PlayerObject* player) {
    // Comes first, so that the former carrier's subscriptions are gone before the hook adds those
    // for the new one.
    carrierTails.Dispose();
    if (!player) {
        cooldownPart.value(0);
        return;
    }
    carrierConstant = player;
    cooldownPart.SetInputCell(player->playerItems->GroupCooldowns->GetGroupCooldownPartCell(CooldownGroup()));
    OnCarrierChangedInternal(*player);
}

} // namespace GameCore::Common::Game::Items
