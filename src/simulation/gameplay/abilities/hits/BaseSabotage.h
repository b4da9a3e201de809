#pragma once

#include "simulation/gameplay/abilities/hits/BaseHit.h"

namespace GameCore::Common::Game::Abilities {

/// The maniac strikes a map object again and again, until it gives way.
class BaseSabotage : public BaseHit {
public:
    using BaseHit::BaseHit;

    float prepare() const override { return 0.5f; }
    float cooldown() const override { return 1; }
    bool repeatable() const override { return true; }
    bool remoteWalking() const override { return true; }
    bool canBeCanceledFromJoystick() const override { return true; }
    bool needReturnAfterTriggerAnotherAbility() const override { return true; }
    bool needsStatusObject() const override { return true; }

protected:
    /// Damages the current target. Called on the server and for bots.
    virtual void Strike(float power) = 0;
    /// Called on every copy after a successful hit.
    virtual void ShowStrike() {}

private:
    bool canBeSilenced() const override { return true; }
    float preRecover() const override { return 1; }
    void HitResult() final;
};

} // namespace GameCore::Common::Game::Abilities
