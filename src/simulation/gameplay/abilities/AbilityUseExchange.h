#pragma once

#include "engine/core/Routine.h"
#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

namespace GameCore::Common::Game::Abilities {

/// The side of an ability set that talks to a remote host: it asks for each use and for each further cycle,
/// and waits for hit results. The input relay turns what it sends on the set's streams into messages.
class AbilityUseExchange {
public:
    explicit AbilityUseExchange(PlayerAbilities& owner) : set(owner) {}

    /// Whether a use that needs no walk may be asked for now.
    bool MayAskFor(const BaseAbility* ability, const GameInstance* target, const GameInstance* source) const;
    void
    OnAbilityStartsWaitingForServerApproval(BaseAbility* ability, GameInstance* target, GameInstance* source);
    void OnAbilityStartWaitingForHitResult(BaseAbility* ability, GameInstance* target);
    void OnRepeatableAbilityProccessingEnded(BaseAbility* ability, GameInstance* target, float cooldown);
    /// Stops waiting to ask for the next cycle.
    void StopRepeating() { whileRepeating.Dispose(); }

private:
    Engine::Routine
    WaitForCooldownAndResendAbilityInput(BaseAbility* ability, GameInstance* target, float cooldown);

    PlayerAbilities& set;
    ConnectionCollector whileRepeating;
};

} // namespace GameCore::Common::Game::Abilities
