/*
 * Carries out the maniac's attack, from the choice of a survivor to the damage. The target status
 * tells who can be attacked, with a little grace in the distance; CheckHitResult then decides
 * between a miss, a dodge, a normal and a critical hit. HitResult turns that outcome into signals
 * and, for a hit that lands, into damage and credit. Activate has to run before the first check,
 * since it creates dodgeChanceChecker.
 */
#include "simulation/gameplay/abilities/hits/Hit.h"

#include "reactive/operators/BindHistoric.h"
#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/properties/PlayerStats.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelDistances.h"

#include <algorithm>

namespace GameCore::Common::Game::Abilities {

namespace {

class HitTargetStatus final : public TargetStatusOf<PlayerObject> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override {
        // Only these two states make a target, so the automatic attack leaves a survivor alone who
        // is stunned, locked or dead.
        const auto isOnFeet = Map(object().state, [](PlayerState state) {
            return state == PlayerState::Normal || state == PlayerState::Wounded;
        });
        return MergeAllTrue(isOnFeet, Not(object().playerProperties->invisibility()));
    }

    SharedCell<bool> Check_IsTargetWithinAvailableRange() override {
        const auto distance = Ability()->level()->levelDistances->GetDistanceCell(carrier(), object());
        BindHistoric(distance, [this](float before, float now) {
            OnDistance(before, now);
        }).AddTo(connections);
        return Shared(isWithinReach);
    }

    SharedCell<bool> Check_IsDone() override {
        return Is(static_cast<const Hit*>(Ability())->hit(), HitResultTypes::SuccessNormal);
    }

    // A survivor who runs off stays in range for one more sample, but not one who was moved to a cage.
    void OnDistance(float before, float now) {
        const bool hasGrace = !object().CheckState(PlayerState::Locked, PlayerState::Dead);
        // With a range of 2.5, a survivor who goes from 2.4 to 2.8 is still within reach, as the
        // smaller sample counts; at the next one, from 2.8 to 3.1, no longer. Without the grace
        // the new distance decides alone.
        isWithinReach.value((hasGrace ? std::min(before, now) : now) <= Ability()->range());
    }

    Cell<bool> isWithinReach;
    ConnectionCollector connections;
};

} // namespace

void Hit::Activate(PlayerObject& player, CellsGraph& parentGraph) {
    constexpr float forcedDodgeMultiplier = 1.5f;
    BaseHit::Activate(player, parentGraph);
    dodgeChanceChecker = level()->random.CreateChanceChecker(forcedDodgeMultiplier);
}

std::vector<GameInstance*> Hit::CollectTargets() { return AsTargets(level()->survivors()); }

std::shared_ptr<IAbilityTargetStatus>
Hit::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<HitTargetStatus>(*this, target, parentGraph);
}

SharedCell<bool> Hit::Check_IsCarrierInValidState() {
    // The attack starts by itself, so it has to stay out of an ability that is past its moving
    // stage.
    const auto isBusy = Map(carrier->playerAbilities->CurrentAbilityState, IsPastMoving);
    return AllInGraph(UpdateGraph(), BaseHit::Check_IsCarrierInValidState(), Not(isBusy));
}

HitResultTypes Hit::CheckHitResult(GameInstance* target) {
    auto& victim = static_cast<PlayerObject&>(*target);
    const bool isDazed = carrier->expectingBeStunned.value() ||
        carrier->playerEffects->HasEffect<Effects::GrenadeStunEffect>();
    const bool isInRange = currentStatus().IsTargetWithinAvailableRange()->value();
    // These checks come before the dodge, so an attack that can't land doesn't spend a roll of the
    // balanced checker.
    if (isDazed || !isInRange || victim.playerProperties->IsOrExpectsToBeInvisible())
        return HitResultTypes::MissRange;
    if (dodgeChanceChecker->Roll(victim.GetProperty(CharacterPropertyEnum::dodge_chance)->value())) {
        return HitResultTypes::MissDodge;
    }
    return CheckInstant(victim) ? HitResultTypes::SuccessCritical : HitResultTypes::SuccessNormal;
}

bool Hit::CheckInstant(const PlayerObject& victim) const {
    // The order matters: a victim protected from criticals stays so even against a carrier whose
    // hits would all be critical.
    if (victim.playerProperties->GetPropertyAny<Properties::INoCriticalProperty>()->value()) return false;
    if (carrier->playerProperties->IsAllowed<Properties::IInstantStunProperty>()->value()) return true;
    const float chance = carrier->GetProperty(CharacterPropertyEnum::critical)->value() -
        victim.GetProperty(CharacterPropertyEnum::critical_avoid)->value();
    // A critical of 0.3 against an avoidance of 0.1 leaves 0.2. A difference of zero or less never
    // succeeds, so it needs no clamping.
    return level()->random.NextDouble() < static_cast<double>(chance);
}

void Hit::HitResult() {
    BaseHit::HitResult();
    auto& victim = static_cast<PlayerObject&>(*currentTarget());
    const HitResultTypes result = hit().value();
    const bool isCritical = result == HitResultTypes::SuccessCritical;
    // succeeded covers the normal hit only, so the critical one is asked for separately.
    if (succeeded() || isCritical) Land(victim, isCritical);
    carrier->successAttack.Send(result);
    // The victim is told of a dodge, but not of a miss by range.
    if (result != HitResultTypes::MissRange) victim.attackedStream.Send(result);
}

void Hit::Land(PlayerObject& victim, bool critical) {
    Credit(Stats::PlayerStat::ManiacHit);
    // Credit has counted the critical hit as an ordinary one already; this adds its own count
    // without further experience.
    if (critical) carrier->playerStats->AddStatCount(Stats::PlayerStat::ManiacCriticalHit, 1);
    carrier->hitStream.Send({.target = &victim, .instant = critical, .damage = true});
    victim.damageStream.Send(Data::DamageType::Blood);
}

} // namespace GameCore::Common::Game::Abilities
