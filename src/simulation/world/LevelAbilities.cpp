/*
 * Keeps a cell for each pair of target and caster, which holds the ability while it is used on
 * that target and null otherwise. The pairs are fixed at construction, from the targets that the
 * players' abilities name. Questions about a class of ability merge the cells of all casters of
 * one object, on first demand, and the result is kept.
 */
#include "simulation/world/LevelAbilities.h"

#include "reactive/operators/Aggregates.h"
#include "simulation/gameplay/abilities/BaseAbility.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game {

namespace {

LevelAbilities::AbilityCell UsedOn(const GameInstance* target, const Abilities::PlayerAbilities& abilities) {
    const auto used =
        [target](Abilities::BaseAbility* ability, GameInstance* current, Abilities::AbilityStates state) {
            // Relies on the order of the enum: the states after `MovingToUsePosition` are those of
            // a caster who has arrived.
            const bool hasArrived = state > Abilities::AbilityStates::MovingToUsePosition;
            return current == target && hasArrived ? ability : nullptr;
        };
    return Merge(
        abilities.CurrentAbility, abilities.CurrentAbilityTarget, abilities.CurrentAbilityState, used);
}

} // namespace

LevelAbilities::LevelAbilities(const std::vector<GameInstance*>& objects) {
    for (GameInstance* object : objects) {
        if (object->IsPlayer()) AddCaster(static_cast<PlayerObject&>(*object));
    }
}

void LevelAbilities::AddCaster(PlayerObject& caster) {
    for (const Abilities::BaseAbility* ability : *caster.playerAbilities) {
        for (const GameInstance* target : ability->GetTargets()) {
            auto& cell = pairs[{target->instanceId, caster.instanceId}];
            // Three abilities for the same target share one cell, since it follows whichever of
            // them is current.
            if (!cell) cell = UsedOn(target, *caster.playerAbilities);
        }
    }
}

LevelAbilities::AbilityCell
LevelAbilities::GetAbility(const GameInstance& caster, const GameInstance& target) const {
    // A plain lookup, because indexing would add an empty pair for each unknown question.
    const auto found = pairs.find({target.instanceId, caster.instanceId});
    return found == pairs.end() ? nullptr : AbilityCell(found->second);
}

std::shared_ptr<ICell<bool>>
LevelAbilities::IsTargetOfAbility(std::type_index abilityClass, const GameInstance& instance) {
    DerivedCell<bool>& cell = targets[{instance.instanceId, abilityClass}];
    if (cell) return cell;

    std::vector<AbilityCell> ofAllCasters;
    for (const auto& [ids, used] : pairs) {
        if (ids.first == instance.instanceId) ofAllCasters.push_back(used);
    }
    cell = MergeAnyNotNullAndTrue(ofAllCasters, [abilityClass](const Abilities::BaseAbility* ability) {
        // The exact class counts, so a derived ability doesn't match. The dereference needs the
        // merge to leave out null abilities.
        return abilityClass == typeid(*ability);
    });
    return cell;
}

void LevelAbilities::Dispose() {
    targets.clear();
    pairs.clear();
}

} // namespace GameCore::Common::Game
