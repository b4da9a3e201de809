/*
 * Runs the effects that hide or disguise a player, and ends them when he uses an ability that
 * gives him away. The server watches the carrier's current ability and cancels the effect if the
 * ability's own flag says so. InvisibilityProtectionEffect also switches itself on and off, from
 * the number of protectors and a timer. The cloak and the mask start the broken heart with
 * themselves and cancel it in OnServerCancel.
 */
#include "simulation/gameplay/effects/StealthEffects.h"

#include "reactive/operators/BindHistoric.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/gameplay/effects/BrokenHeartEffect.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"
#include "tools/serialization/ReflectionUtil.h"

namespace GameCore::Common::Game::Effects {

using Abilities::BaseAbility;

namespace {

constexpr float ProtectionDelay = 0.5f; ///< seconds until the invisibility is gained or lost

bool Reveals(const BaseAbility* ability) { return ability && ability->willTurnOffInvisibility(); }

} // namespace

void InvisibilityEffect::OnServerStart() {
    const auto watch = [this](const BaseAbility* ability) {
        if (Reveals(ability)) OnRevealedByAbility();
    };
    carrier->playerAbilities->CurrentAbility.ListenUpdates(watch).AddTo(runTails);
    carrier->playerProperties->expectingInvisibility = false;
}

void InvisibilityEffect::OnLocalStart() { carrier->playerProperties->expectingInvisibility = false; }

void DrakulaCloakEffect::OnServerStart() {
    // Without the base call the cloak would neither watch for revealing abilities nor clear
    // expectingInvisibility on the server.
    InvisibilityEffect::OnServerStart();
    carrier->playerEffects->StartEffect<BaseBrokenHeartEffect>(Endless);
}

void DrakulaCloakEffect::OnServerCancel() { carrier->playerEffects->CancelEffect<BaseBrokenHeartEffect>(); }

void InvisibilityProtectionEffect::OnServerInit() {
    BindHistoric(EffectorCount, [this](int before, int now) {
        // Only crossing zero restarts the delay: 0 to 1 or 2 to 0 does, 1 to 2 doesn't.
        if ((before > 0) != (now > 0)) timer = ProtectionDelay;
    }).AddTo(tails);
    carrier->level->timer.tickStream.Listen([this](float delta) { Tick(delta); }).AddTo(tails);
}

void InvisibilityProtectionEffect::OnRevealedByAbility() {
    // The protectors may still be in reach. With the old timer, already at or below 0, Tick would
    // turn the effect on again at its first pending step.
    timer = ProtectionDelay;
    Cancel();
}

void InvisibilityProtectionEffect::Tick(float delta) {
    if (!IsChangePending()) return;
    timer -= delta;
    if (timer <= 0) active()->value() ? Cancel() : Start(Endless);
}

// A change is pending when the effect and the protection disagree. A revealing ability holds back
// the start, and the timer with it, until that ability is over.
bool InvisibilityProtectionEffect::IsChangePending() const {
    const bool isProtected = EffectorCount.value() > 0;
    if (active()->value()) return !isProtected;
    return isProtected && !Reveals(carrier->playerAbilities->CurrentAbility.value());
}

std::vector<Data::IGameInstanceState*> AncientMaskEffect::GatherStates() {
    static const Tools::StateFields<IGameInstanceState, AncientMaskEffect> fields{
        States(), {{"charaId", Tools::GameInstanceStatePhase::Normal, &AncientMaskEffect::charaId}}};
    return Tools::ReflectionUtil::GatherStateFieldsSortedByPhaseAndName(*this, fields);
}

void AncientMaskEffect::OnServerStart() {
    carrier->playerEffects->StartEffect<BaseBrokenHeartEffect>(Endless);
    const PlayerObject* const model = RandomSurvivor();
    DisguiseAs(model ? *model : *carrier);
    const auto watch = [this](const BaseAbility* ability) {
        if (ability && ability->willTurnOffAncientMask()) Cancel();
    };
    carrier->playerAbilities->CurrentAbility.ListenUpdates(watch).AddTo(runTails);
}

void AncientMaskEffect::OnServerCancel() {
    carrier->playerEffects->CancelEffect<BaseBrokenHeartEffect>();
    DisguiseAs(*carrier);
}

void AncientMaskEffect::DisguiseAs(const PlayerObject& model) {
    // The id is written before the cached body is dropped. This clear serves the server; the other
    // copies clear theirs in their start and cancel hooks.
    charaId.value(model.playerData()->characterId);
    ClearCache();
}

void AncientMaskEffect::ClearCache() { carrier->playerMovement->Controller.reset(); }

} // namespace GameCore::Common::Game::Effects
