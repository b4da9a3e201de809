#pragma once

#include "simulation/fwd.h"
#include "simulation/gameplay/movement/PredictorOfPath.h"

#include <memory>

namespace GameCore::Common::Game::Multiplayer {

/// Validates the inputs of one remote player, and applies them to that player in the authoritative match.
class RemoteInput {
public:
    /// The answers are queued in `context`, and dropped while that is null. Both outlive this object.
    RemoteInput(PlayerObject& sender, const std::unique_ptr<UpdateStatesContext>& context)
        : player(sender), updateContext(context) {}

    void Apply(const Events::MoveInput& input);
    void Apply(const Events::UseAbilityInput& input);
    void Apply(const Events::CancelAbilityInput& input);
    void Apply(const Events::InspectPlayerInput& input);
    void Apply(const Events::EmotionInput& input);

    /// Accepts move inputs that count from 1 again, as those of a player who has rejoined do.
    void Restart();

private:
    void CancelIfWalkedAway();
    void Move(const Events::MoveInput& input);

    bool MayUse(const Abilities::BaseAbility& ability, const GameInstance* source) const;
    void TryUse(Abilities::BaseAbility& ability, GameInstance* target, GameInstance* source);
    void Use(Abilities::BaseAbility& ability, GameInstance* target, GameInstance* source);
    void Refuse(const Abilities::BaseAbility& ability, const GameInstance* target);
    bool IsCurrent(const Abilities::BaseAbility* ability, const GameInstance* target) const;

    PlayerObject& player;
    const std::unique_ptr<UpdateStatesContext>& updateContext;
    PredictorOfPath predictor;
};

} // namespace GameCore::Common::Game::Multiplayer
