/*
 * Gives survivor skills their effect in two ways. Some answer a query about a property or event
 * with a constant cell, or with no cell when the query isn't theirs. The others, once activated,
 * build a condition cell from distances, player states or counts and tie an effect to it, with the
 * tie kept in `connections`.
 */
#include "simulation/skills/SurvivorSkills.h"

#include "engine/core/math/Numbers.h"
#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/HealSelfLocked.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelDistances.h"

namespace GameCore::Common::Game::Skills {

using namespace Effects;

namespace {

constexpr float InstantFreeingPower = 99999;

/// Returns whether `player` is on its feet, with `other` within the range.
std::shared_ptr<ICell<bool>> StandsNear(const PlayerObject& player, const PlayerObject& other, float range) {
    const auto distance = player.level->levelDistances->GetDistanceCell(player, other);
    // Only the state of `player` is looked at, so the argument order decides who must be on its
    // feet; `other` may be in any state. The limit itself counts: with a range of 6, a distance of
    // 6.0 gives true and 6.1 false.
    return Merge(distance, player.state, [range](float apart, PlayerState state) {
        return apart <= range && (state == PlayerState::Normal || state == PlayerState::Wounded);
    });
}

} // namespace

std::shared_ptr<ICell<bool>> Compassion::GetCanSeeEventProperty(Data::MinimapEvent event) {
    return event == Data::MinimapEvent::ScreamPain ? StaticCell<bool>::Intern(true) : nullptr;
}

std::shared_ptr<ICell<float>> PerfectRescuer::GetPropertyBonus(CharacterPropertyEnum property) {
    return property == CharacterPropertyEnum::free ? StaticCell<float>::Intern(InstantFreeingPower) : nullptr;
}

std::shared_ptr<ICell<float>> UsefulBusiness::GetPropertyModifier(CharacterPropertyEnum property) {
    using enum Data::CharacterPropertyEnum;
    return property == exp_bonus_heal || property == exp_bonus_repair ? StaticCell<float>::Intern(Value())
                                                                      : nullptr;
}

std::shared_ptr<ICell<bool>> SelfHealing::Allow() { return StaticCell<bool>::Intern(true); }

Abilities::BaseAbility* SelfHealing::GetAbility() const {
    return carrier->playerAbilities->GetAbility<Abilities::HealSelfLocked>();
}

void Ambulance::ActivateInner() {
    if (!carrier->isServer()) return;
    // The carrier's own wound counts too. A fall from two wounded to one leaves this true; only a
    // count of 0 turns it false.
    const auto anyWounded = Map(carrier->level->woundedSurvivors(), [](int wounded) { return wounded > 0; });
    const auto setSpeed = [this](AssistanceEffect& effect) { effect.speed.value(Value()); };
    carrier->playerEffects->BindEffect<AssistanceEffect>(*anyWounded, setSpeed, Endless).AddTo(connections);
}

void InvisibleProtection::ActivateInner() {
    for (PlayerObject* mate : carrier->level->survivors()) {
        if (mate != carrier) Protect(*mate);
    }
}

void InvisibleProtection::Protect(PlayerObject& mate) {
    // The mate comes first, so it is the mate that must be on its feet, within `skill.value` of
    // the carrier.
    const auto isProtected = Merge(
        carrier->playerEffects->GetEffect<InvisibilityEffect>()->active(),
        StandsNear(mate, *carrier, skill.value),
        std::logical_and());
    Cell<int>& protectors = mate.playerEffects->GetEffect<InvisibilityProtectionEffect>()->EffectorCount;
    // A count rather than a flag, since several carriers may cover one mate: with two it is 2, and
    // when one walks off it is still 1. A false without an earlier true would leave it one too
    // low.
    const auto count = [&protectors](bool on) { protectors.value(protectors.value() + (on ? 1 : -1)); };
    isProtected->ListenUpdates(count).AddTo(connections);
}

void AuraOfWisdom::ActivateInner() {
    const auto setBonus = [this](AuraOfWisdomEffect& aura) {
        aura.bonusValue.value(Engine::Truncate(skill.value));
    };
    for (PlayerObject* mate : carrier->level->survivors()) {
        if (mate == carrier) continue;
        // Here the carrier comes first, so a mate is reached in any state.
        const auto isReached = StandsNear(*carrier, *mate, range);
        mate->playerEffects->BindEffect<AuraOfWisdomEffect>(*isReached, setBonus, Endless).AddTo(connections);
    }
}

void LightFace::ActivateInner() {
    PlayerObject& maniac = *carrier->level->maniac();
    // Sight means distance alone, read once here: walls don't matter, and a later change of
    // `visionDistance` doesn't move the range.
    const auto isSeen = StandsNear(*carrier, maniac, carrier->data().visionDistance());
    const auto setSlowdown = [this](ManiacSlowdownEffect& effect) { effect.slowdownValue.value(Value()); };
    maniac.playerEffects->BindEffect<ManiacSlowdownEffect>(*isSeen, setSlowdown, Endless).AddTo(connections);
}

} // namespace GameCore::Common::Game::Skills
