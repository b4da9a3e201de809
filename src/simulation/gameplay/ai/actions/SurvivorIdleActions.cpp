/*
 * Covers the times when a survivor waits: locked in a cage, near an open gate whose timer still
 * runs, or wounded with a possible healer in sight. In the cage it tries a lockpick at intervals.
 * While asking for healing it replaces the controller's safePlace, the range that AI_FindSafePlace
 * reads to decide when to run and when to stop.
 */
#include "simulation/gameplay/ai/actions/SurvivorIdleActions.h"

#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/abilities/progress/HealSelf.h"
#include "simulation/gameplay/ai/AITargetPicker.h"
#include "simulation/gameplay/items/UnlockItems.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelAbilities.h"

#include <algorithm>
#include <utility>

namespace GameCore::Common::Game::AI::Actions {

namespace {

constexpr float lockpickPeriod = 1;
constexpr float gateWaitDistance = 2.5f;
constexpr float seenDistance = 6;
constexpr float healDistance = 3;
/// A bot that waits for healing lets the maniac come closer, but then runs farther.
constexpr SafePlaceRange safePlaceWhileAsking{.distance = 6.5f, .deltaToFinish = 15};

} // namespace

bool AI_IdleCage::Check() { return player.CheckState(PlayerState::Locked); }

void AI_IdleCage::Process() {
    // The timer stands still while an ability is in use, so the period counts only the time spent
    // idle.
    if (player.playerAbilities->CurrentAbility.value()) return;
    timer += deltaTime();
    if (timer < lockpickPeriod) return;
    timer = 0;
    UseItem<Items::Lockpick>();
}

// An ability left over from before the cage would keep Process from ever reaching the lockpick.
void AI_IdleCage::PrepareInner() { player.playerAbilities->TryCancelCurrentAbility(true); }

bool AI_WaitDoor::Check() {
    const Gate* const nearest = NearestGate();
    // Only the nearest gate counts: if it is closed, an open one slightly farther away is ignored,
    // even within 2.5.
    return nearest && player.Distance(*nearest) <= gateWaitDistance && nearest->opened->value() &&
        nearest->openTimer.value() > 0;
}

bool AI_WaitDoor::finished() { return !gate || gate->openTimer.value() <= 0; }

const Gate* AI_WaitDoor::NearestGate() const {
    return AITargetPicker::GetNearest(level.gates(), AITargetPicker::Any, player.GetPosition());
}

bool AI_AskHeal::Check() {
    return player.CheckState(PlayerState::Wounded) && IsFarFromManiacSpawn() &&
        std::ranges::any_of(level.survivors(), [this](const PlayerObject* other) { return MayHeal(*other); });
}

void AI_AskHeal::PrepareInner() {
    // Saves the old range in the same step that sets the new one. The old one has to be back in
    // place before this runs again, or the asking range would be saved as the normal one.
    normalSafePlace = std::exchange(controller.safePlace, safePlaceWhileAsking);
}

bool AI_AskHeal::MayHeal(const PlayerObject& other) const {
    // A helper must be on its feet and either moving or already close. One who stands still 5 away
    // doesn't count, while one on the move at that distance does, provided that it is seen and no
    // HealSelf targets it.
    return &other != &player && other.CheckState(PlayerState::Normal, PlayerState::Wounded) &&
        (other.playerMovement->StillMoving() || player.Distance(other) <= healDistance) &&
        !level.levelAbilities->IsTargetOfAbility<Abilities::HealSelf>(other)->value() &&
        IsSeen(other, seenDistance);
}

} // namespace GameCore::Common::Game::AI::Actions
