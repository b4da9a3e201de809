/*
 * Runs what happens to a survivor without its own input. Update advances screams, healing and
 * caged death by elapsed time, while changes of position drive the footprints. Screams pass
 * through two progress trackers, whose callbacks check for immunity and match time before anything
 * is sent. Screams and footprints both leave through streams of the survivor, so this code knows
 * none of the listeners.
 */
#include "simulation/players/SurvivorRules.h"

#include "config/CharacterProperty.h"
#include "reactive/operators/BindHistoric.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/objects/AbilityActors.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/properties/PlayerStat.h"
#include "simulation/world/Level.h"

namespace GameCore::Data {

namespace Effects = Common::Game::Effects;
namespace Properties = Common::Game::Properties;

namespace {

// Reads the level's random source and the survivor's property, so the survivor needs its level
// before the rules are constructed.
ProgressTracker ScreamTracker(const PlayerObject& survivor, CharacterPropertyEnum chancePerSecond) {
    return {survivor.level->random, survivor.GetProperty(chancePerSecond), 1};
}

} // namespace

SurvivorRules::SurvivorRules(PlayerObject& player)
    : survivor(player), fearProgressTracker(ScreamTracker(player, CharacterPropertyEnum::scream_fear_chance)),
      painProgressTracker(ScreamTracker(player, CharacterPropertyEnum::scream_pain_chance)) {
    // The callbacks capture this, so the object must stay at its address while they are
    // subscribed.
    fearProgressTracker.Subscribe([this] { CheckPlayerFear(); });
    painProgressTracker.Subscribe([this] { CheckPlayerPain(); });
    survivor.stepTime.SetInputCell(survivor.playerProperties->steps());
    BindHistoric(survivor.Position(), [this](Point from, Point to) { OnMove(from, to); }).AddTo(connections);
}

void SurvivorRules::Update(float delta) {
    GatherScreams(delta);
    if (survivor.healProgress.value() < 1) Heal(delta);
    if (survivor.isLocked->value()) Die(delta);
}

void SurvivorRules::GatherScreams(float delta) {
    using enum PlayerState;
    // A wounded survivor advances both trackers at once. In states such as Stunned or Locked
    // neither advances.
    if (survivor.CheckState(Normal, Adrenaline, Wounded)) fearProgressTracker.Add(delta);
    if (survivor.CheckState(Wounded)) painProgressTracker.Add(delta);
}

void SurvivorRules::CheckPlayerFear() {
    const auto isFearless = survivor.playerProperties->GetPropertyAny<Properties::INoFearScreamProperty>();
    if (!isFearless->value()) TryScream(ScreamType::Fear);
}

void SurvivorRules::CheckPlayerPain() {
    const auto isNumb = survivor.playerProperties->GetPropertyAny<Properties::INoPainScreamProperty>();
    if (!isNumb->value()) TryScream(ScreamType::Pain);
}

void SurvivorRules::TryScream(ScreamType type) {
    // The stopwatch counts milliseconds: 12000 becomes 12 seconds, the unit of NoScreamsTime. A
    // scream that comes too early is dropped here, not kept for later.
    const float matchTime = static_cast<float>(survivor.level->timer.stopwatchTimeFromStart()) * 0.001f;
    if (matchTime < Level::NoScreamsTime) return;
    survivor.screamStream.Send({&survivor, type, survivor.GetPosition()});
}

void SurvivorRules::Heal(float delta) {
    constexpr auto stat = Common::Game::Stats::PlayerStat::SurvivorHeal;
    AbilityActors& healers = survivor.healActors();
    healers.Work(survivor.healProgress, delta, stat);
    // Nobody is credited for healing itself.
    survivor.healSelfActors().Work(survivor.healProgress, delta, stat, healers);
}

void SurvivorRules::Die(float delta) {
    GameInstanceStateProgress& progress = survivor.deathProgress;
    if (survivor.level->survivorsLoose()->value()) {
        survivor.KillAndPlaceInCage();
    } else {
        // With a death time of 60, a tick of 0.5 seconds adds 1/120, so a full death takes 60
        // seconds. The property is read on every tick, so a change affects only the part that
        // remains.
        const float deathTime = survivor.GetProperty(CharacterPropertyEnum::death_time)->value();
        progress.value(progress.value() + delta / deathTime);
    }
    // Checked after both branches, so progress that is already full starts the effect whichever
    // branch ran.
    if (progress.value() >= 1) survivor.playerEffects->StartEffect<Effects::DeadEffect>(Effects::Endless);
}

void SurvivorRules::OnMove(Point from, Point to) {
    walkedSinceLastStep += from.Distance(to);
    // Distance keeps adding up while no footprints are allowed, so the first move after that can
    // leave one at once.
    if (walkedSinceLastStep < MinWalkedDistanceToSpawnStep || !LeavesSteps()) return;
    // The excess is discarded: three moves of 0.4 reach 1.2 and leave one footprint, and the next
    // count starts at 0, not 0.2.
    walkedSinceLastStep = 0;
    survivor.SpawnStepStream.Send(to, survivor.stepTime.value());
}

// The state shows only the largest claim, so an effect can be active behind Wounded. That is why
// the effects are asked directly as well.
bool SurvivorRules::LeavesSteps() const {
    const Effects::PlayerEffects& effects = *survivor.playerEffects;
    return survivor.CheckState(PlayerState::Normal, PlayerState::Wounded) &&
        !effects.HasEffect<Effects::EnergyDrinkEffect>() && !effects.HasEffect<Effects::AdrenalineEffect>() &&
        !survivor.playerProperties->invisibility()->value();
}

} // namespace GameCore::Data
