/*
 * Implements the maniac's skills in two ways. Most hook into the match when activated, and do so
 * only on the server: they listen to attacks, bind or start effects, or adjust the duration of
 * effects. Destruct merely names the ability whose completions spend its uses, and BloodySacrifice
 * waits to be asked for its bonus.
 */
#include "simulation/skills/ManiacSkills.h"

#include "engine/core/math/Numbers.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/hits/DestroyGenerator.h"
#include "simulation/gameplay/abilities/hits/Hit.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/items/ManiacItems.h"
#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Skills {

using namespace Effects;

Abilities::BaseAbility* Destruct::GetAbility() const {
    return carrier->playerAbilities->GetAbility<Abilities::DestroyGenerator>();
}

// The base call comes first: it loads the uses on server and client, and on the server lets
// completions of the Hit ability call Trigger. The listener added here calls the same override for
// critical hits.
void InstantStun::ActivateInner() {
    ActiveSkill::ActivateInner();
    if (!carrier->isServer()) return;
    const auto spendOnCritical = [this](HitResultTypes result) {
        if (result == HitResultTypes::SuccessCritical) Trigger();
    };
    // Before the potion spends its charge on the same event.
    carrier->successAttack.Listen(spendOnCritical, Priority::Pre).AddTo(connections);
}

void InstantStun::Trigger() {
    auto* const potion = carrier->playerItems->GetItemOfType<Items::MassacrePotion>();
    // While the potion's Allow cell is true, the potion pays and the count stays as it is. That is
    // why this must run before the potion spends its charge.
    if (!potion || !potion->Allow()->value()) ActiveSkill::Trigger();
}

Abilities::BaseAbility* InstantStun::GetAbility() const {
    return carrier->playerAbilities->GetAbility<Abilities::Hit>();
}

void BloodThirst::ActivateInner() {
    if (!carrier->isServer()) return;
    const Level& level = *carrier->level;
    // Follows both counts, so the effect holds as long as either is above zero: with no one
    // wounded and one survivor locked up it stays on.
    const auto anyHurt =
        Merge(level.woundedSurvivors(), level.lockedSurvivors(), [](int wounded, int locked) {
            return wounded > 0 || locked > 0;
        });
    // The value is in percents here, so a configured 20 gives a speed of 0.2.
    const auto setSpeed = [this](BloodThirstEffect& effect) { effect.speed.value(Value()); };
    carrier->playerEffects->BindEffect<BloodThirstEffect>(*anyHurt, setSpeed, Endless).AddTo(connections);
}

void Immunity::ActivateInner() {
    if (!carrier->isServer()) return;
    const PlayerEffects& effects = *carrier->playerEffects;
    // Takes the amount of the latest step as configured, without the scaling and the sum that
    // Value() applies.
    effects.GetEffect<GrenadeStunEffect>()->FixDuration(skill.value);
    effects.GetEffect<HolyWaterEffect>()->FixDuration(skill.value);
    effects.GetEffect<SlowEffect>()->FixDuration(skill.value);
}

std::shared_ptr<ICell<int>> BloodySacrifice::GetAttributeBonus(Data::CharacterAttributeEnum attribute) {
    // Answers only the query for AllAttributes. A query for a single attribute gets null.
    if (attribute != Data::CharacterAttributeEnum::AllAttributes) return nullptr;
    // The points are fixed when the cell is made, while the number of dead stays live: 2 points
    // with 3 dead survivors give 6.
    return Map(carrier->level->deadSurvivors(), [points = Engine::Truncate(Value())](int dead) {
        return dead * points;
    });
}

void FacesOfDeath::ActivateInner() {
    if (!carrier->isServer()) return;
    const auto setDelta = [this](FacesOfDeathEffect& effect) { effect.deathTimeDelta.value(skill.value); };
    // Runs once over the survivors present, which is why activation has to wait until all players
    // exist.
    for (PlayerObject* survivor : carrier->level->survivors()) {
        survivor->playerEffects->StartEffect<FacesOfDeathEffect>(setDelta, Endless);
    }
}

} // namespace GameCore::Common::Game::Skills
