/*
 * Gives the state effects their fixed player states and carries out what a stun does when it
 * starts. The states are constant cells that don't depend on whether the effect is on. StunEffect
 * denies movement and interrupts the carrier on the server and on his own copy; the locked and
 * dead effects inherit this and give another state.
 */
#include "simulation/gameplay/effects/StateEffects.h"

#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::Effects {

namespace {

std::shared_ptr<ICell<PlayerState>> Always(PlayerState state) {
    return StaticCell<PlayerState>::Intern(state);
}

} // namespace

std::shared_ptr<ICell<PlayerState>> WoundedEffect::State() { return Always(PlayerState::Wounded); }
std::shared_ptr<ICell<PlayerState>> StunEffect::State() { return Always(PlayerState::Stunned); }
std::shared_ptr<ICell<PlayerState>> LockedEffect::State() { return Always(PlayerState::Locked); }
std::shared_ptr<ICell<PlayerState>> DeadEffect::State() { return Always(PlayerState::Dead); }
std::shared_ptr<ICell<PlayerState>> EscapedEffect::State() { return Always(PlayerState::Escaped); }

std::shared_ptr<ICell<float>> WoundedEffect::GetPropertyModifier(CharacterPropertyEnum property) {
    if (property != CharacterPropertyEnum::speed) return nullptr;
    // Merging both cells lets the modifier vanish and return as adrenaline starts and ends.
    // AdrenalineEffect must be in the player's set, since GetEffect returns null for a missing
    // class.
    return Merge(
        carrier->GetProperty(CharacterPropertyEnum::wounded_speed),
        carrier->playerEffects->GetEffect<AdrenalineEffect>()->active(),
        [](float modifier, bool adrenaline) { return adrenaline ? 0 : modifier; });
}

std::shared_ptr<ICell<bool>> StunEffect::Deny() { return StaticCell<bool>::Intern(true); }

void StunEffect::OnServerStart() {
    carrier->expectingBeStunned.value(false);
    Interrupt();
}

void StunEffect::OnLocalStart() {
    // A copy that is both server and local interrupts in OnServerStart, so this avoids doing it
    // twice.
    if (!IsServer()) Interrupt();
}

void StunEffect::Interrupt() {
    carrier->Recover(duration());
    carrier->playerMovement->StopMovement(StopReason::ArrivedAtPathEndPoint);
    if (auto* const ability = carrier->playerAbilities->CurrentAbility.value()) ability->Cancel(false);
}

} // namespace GameCore::Common::Game::Effects
