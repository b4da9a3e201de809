/*
 * Turns changes in a survivor's condition, progress and team into effects that start or end.
 * Entering a state resets the progress that belongs to it, and a progress that reaches 1 cancels
 * its effect or swaps it for another. The constructor attaches the listeners, which live in
 * connections; BindFear is a separate call because it needs the level's maniac and distances.
 */
#include "simulation/match/SurvivorTransitions.h"

#include "engine/core/math/Mathf.h"
#include "reactive/operators/BindHistoric.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/effects/StateEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/objects/Cage.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelDistances.h"
#include "tools/Extensions.h"

#include <utility>

namespace GameCore::Common::Game {

using Effects::Endless;

namespace {

constexpr float FearDistance = 50;
constexpr float RepeatedCagingPenalty = 0.3333f;

// Fear falls in a straight line from the full multiplier at distance 0 to nothing at 50 and
// beyond; at 20 it is 0.6 of the multiplier. The comparison relies on the order of PlayerState:
// every state after Wounded gives 0.
float FearOf(float maniacDistance, PlayerState state, float multiplier) {
    if (state > PlayerState::Wounded) return 0;
    return (1 - Engine::Mathf::Clamp01(maniacDistance / FearDistance)) * multiplier;
}

// Filters a copy of the list, and gives null when all cages are locked.
Cage* RandomFreeCage(const Level& level) {
    std::vector<Cage*> cages = level.cages();
    std::erase_if(cages, [](const Cage* cage) { return cage->locked.value(); });
    return Tools::Extensions::Random(cages);
}

} // namespace

SurvivorTransitions::SurvivorTransitions(PlayerObject& survivor)
    : player(survivor), effects(*survivor.playerEffects) {
    ListenToCondition();
    ListenToProgress();
    ListenToTeam();
}

void SurvivorTransitions::BindFear() {
    // Dereferenced unchecked, so the maniac must be in the level before this is called.
    const PlayerObject& maniac = *player.level->maniac();
    const auto distance = player.level->levelDistances->GetDistanceCell(player, maniac);
    player.fear.SetInputCell(
        Merge(distance, player.state, maniac.playerProperties->fearMultiplier(), FearOf));
}

void SurvivorTransitions::ListenToCondition() {
    const auto escape = [this](const Gate* gate) {
        // The gate is null when the survivor isn't behind one. The check on isEscaped keeps a
        // further gate from starting the effect again.
        if (gate && !player.isEscaped->value()) effects.StartEffect<Effects::EscapedEffect>(Endless);
    };
    const auto followOwnView = [this](bool locked) {
        // While locked, the player may have been watching somebody else; being freed returns the
        // view to its own character.
        if (!locked) player.inspectingPlayer.value(&player);
    };
    const auto leaveCage = [this](const Cage* cage) {
        // Ends the effect that a completed teleport started, which is endless and so wouldn't run
        // out by itself.
        if (!cage) effects.CancelEffect<Effects::LockedEffect>();
    };
    player.isAlive->Bind([this](bool alive) { player.playerData()->active = alive; }).AddTo(connections);
    player.IsBehindGates->ListenUpdates(escape).AddTo(connections);
    player.isLocked->ListenUpdates(followOwnView).AddTo(connections);
    player.LockedInCage.ListenUpdates(leaveCage).AddTo(connections);
    // The previous state is needed as well, because OnWounded depends on where the survivor comes
    // from.
    BindHistoric(player.state, std::bind_front(&SurvivorTransitions::OnStateChanged, this))
        .AddTo(connections);
}

void SurvivorTransitions::ListenToProgress() {
    WhenComplete(player.healProgress, [this] { effects.CancelEffect<Effects::WoundedEffect>(); });
    WhenComplete(player.recoverProgress, [this] { effects.CancelEffect<Effects::StunnedEffect>(); });
    WhenComplete(player.teleportProgress, [this] {
        // The new effect starts before the old one is cancelled, so that there is no moment in
        // which the survivor has neither.
        effects.StartEffect<Effects::LockedEffect>(Endless);
        effects.CancelEffect<Effects::StunnedEffect>();
    });
}

void SurvivorTransitions::ListenToTeam() {
    Level& level = *player.level;
    const auto announce = [&level](const Data::Scream& scream) {
        level.SendNotification(scream.notification());
    };
    player.screamStream.Listen(announce).AddTo(connections);

    // The count includes this survivor, so it is alone when it is active and the count is 1. An
    // inactive survivor isn't lonely, even if one other is left.
    const auto isAlone = Merge(level.activeSurvivors(), player.isActive, [](int count, bool active) {
        return active && count == 1;
    });
    effects.BindEffect<Effects::LonelinessEffect>(*isAlone, Endless).AddTo(connections);
}

void SurvivorTransitions::WhenComplete(const ICell<float>& progress, Action action) {
    const auto check = [action = std::move(action)](float done) {
        // Progress may overshoot, hence not a test for equality. Each further update at 1 or more
        // runs the action again, so an action must bear repeating.
        if (done >= 1) action();
    };
    progress.ListenUpdates(check).AddTo(connections);
}

void SurvivorTransitions::OnStateChanged(PlayerState before, PlayerState now) {
    if (now == PlayerState::Wounded) OnWounded(before);
    if (now == PlayerState::Stunned) OnStunned();
    if (now == PlayerState::Locked) OnLocked();
}

void SurvivorTransitions::OnWounded(PlayerState before) {
    player.healProgress.value(0);
    // Healing restarts on every way into Wounded, but adrenaline is only for a fresh wound. A
    // survivor that gets up from Stunned into Wounded gets none.
    if (before != PlayerState::Normal) return;
    const float duration = player.GetProperty(CharacterPropertyEnum::adrenaline_duration)->value();
    effects.StartEffect<Effects::AdrenalineEffect>(duration);
}

void SurvivorTransitions::OnStunned() {
    effects.CancelEffect<Effects::AdrenalineEffect>();
    effects.CancelEffect<Effects::InvisibilityEffect>();
    player.playerAbilities->TryCancelCurrentAbility(false);
    // Recovery and teleport both start from zero, since either of them ends the stun when it
    // completes. A value left from an earlier stun would give this one a head start.
    player.recoverProgress.value(0);
    player.teleportProgress.value(0);
}

void SurvivorTransitions::OnLocked() {
    // The flag is set on being locked, not on being stunned. A locking that finds it unset costs
    // nothing; each later one adds 0.3333, so two penalties raise a death progress of 0.1 to
    // 0.7666.
    if (std::exchange(player.wasStunned, true)) {
        player.deathProgress.value(player.deathProgress.value() + RepeatedCagingPenalty);
    }
    if (Cage* const cage = RandomFreeCage(*player.level)) cage->Lock(player);
}

} // namespace GameCore::Common::Game
