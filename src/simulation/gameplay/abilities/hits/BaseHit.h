#pragma once

#include "simulation/gameplay/abilities/BaseAbility.h"

namespace GameCore::Common::Game::Abilities {

/// An ability that ends in an outcome which only the server or a bot decides. A use has a preparation, the
/// outcome, for which the other copies wait, and the outcome's effects on every copy.
class BaseHit : public BaseAbility {
public:
    using BaseAbility::BaseAbility;

    /// The outcome of the latest hit.
    const ICell<HitResultTypes>& hit() const { return outcome; }
    void ApplyHitResult(HitResultTypes result) override;
    /// Only a remote copy reacts, once its cycle has ended: a hit ends by its own result.
    void ForceDone() override { forcedDone = true; }

    bool UseAutoCancelTimer() const override { return true; }

protected:
    /// Seconds for which the carrier recovers when a hit starts, and when it has landed.
    virtual float preRecover() const { return 0; }
    virtual float GetRecover() const { return 0; }
    /// Seconds from the start of a cycle to its outcome.
    virtual float GetHitResultDelay() const { return prepare(); }

    /// One cycle, from the preparation to the effects.
    Engine::Routine ProcessInner() override;
    virtual HitResultTypes CheckHitResult(GameInstance*) { return HitResultTypes::SuccessNormal; }
    /// Decides and reports the outcome, where this copy does. Subclasses add its effects.
    virtual void HitResult();

    /// Whether this copy needs the server's outcome and doesn't have it yet.
    bool awaitsOutcome() const;
    Engine::Routine WaitForOutcome(bool recovering = false);
    /// Adds one unit of experience, and counts the deed.
    void Credit(Stats::PlayerStat stat) const;
    bool succeeded() const { return outcome.value() == HitResultTypes::SuccessNormal; }

private:
    Engine::Routine Process() final;
    void OnTriggered(GameInstance* target) final;

    Engine::Routine BotWaitForCdOfRepeatable(float cd);

    Cell<HitResultTypes> outcome;
    bool canEnd = false; // the server's outcome has arrived
    std::shared_ptr<Tools::Coro> cdCoro;
};

} // namespace GameCore::Common::Game::Abilities
