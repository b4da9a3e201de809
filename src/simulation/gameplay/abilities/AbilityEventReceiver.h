#pragma once

#include "simulation/fwd.h"

namespace GameCore::Multiplayer {
class EndAbilityEvent;
class HitResultEvent;
class UseAbilityEvent;
} // namespace GameCore::Multiplayer

namespace GameCore::Common::Game::Abilities {

/// Applies what a remote host reports about one player's abilities: its answers to the local player, and the
/// uses of the others. On the authoritative side it ignores everything.
///
/// An event that names an ability, target or source that doesn't fit is ignored, and so is a late answer to a
/// use that the player has given up.
class AbilityEventReceiver {
public:
    static constexpr int MAX_RESENDS_ON_FAILED_VALIDATION = 3;

    explicit AbilityEventReceiver(PlayerAbilities& owner) : set(owner) {}

    void ApplyUseAbilityEvent(const ::GameCore::Multiplayer::UseAbilityEvent& event);
    /// Asks for the use again, or gives it up after the last resend.
    void ApplyRefusal();
    void ApplyEndAbilityEvent(const ::GameCore::Multiplayer::EndAbilityEvent& event);
    void ApplyHitResultEvent(const ::GameCore::Multiplayer::HitResultEvent& event);

private:
    struct Use {
        BaseAbility* ability;
        GameInstance* target;
        GameInstance* source;
    };

    void ApplyApproval(const Use& use);
    void Show(const Use& use);
    void Trigger(const Use& use);
    void GiveUp();

    bool IsListening() const;
    bool IsWaitingForApproval() const;
    /// Returns the current ability once it has been triggered, else null.
    BaseAbility* Triggered() const;

    PlayerAbilities& set;
    int resendsOnFailedValidation = 0;
};

} // namespace GameCore::Common::Game::Abilities
