#pragma once

#include "simulation/gameplay/abilities/BaseAbility.h"

namespace GameCore::Common::Game::Abilities {

/// A survivor's long action. The carrier is an actor of the target for as long as the use lasts, and the
/// target advances its progress from its actors.
class BaseProgressAbility : public BaseAbility {
public:
    using BaseAbility::BaseAbility;

    bool repeatable() const override { return true; }
    bool needReturnAfterTriggerAnotherAbility() const override { return true; }
    bool needsStatusObject() const override { return true; }
    bool useTweenFillProgress() const override { return true; }

private:
    Engine::Routine Process() final;
    Engine::Routine RemoteProcess() final { return Process(); }
    void OnTriggered(GameInstance* target) final;
    void OnStopped(GameInstance* target) final;
};

} // namespace GameCore::Common::Game::Abilities
