#pragma once

#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/gameplay/ai/actions/CommonActions.h"

namespace GameCore::Common::Game::AI::Actions {

/// Sits in a cage, and tries its lockpicks.
class AI_IdleCage final : public AI_Idle {
public:
    using AI_Idle::AI_Idle;
    bool Check() override;
    void Process() override;
    bool finished() override { return !Check(); }

private:
    void PrepareInner() override;

    float timer = 0; // seconds since the last attempt
};

/// Waits while a gate swings open.
class AI_WaitDoor final : public AI_Idle {
public:
    using AI_Idle::AI_Idle;
    bool Check() override;
    bool finished() override;

private:
    void PrepareInner() override { gate = NearestGate(); }
    const Gate* NearestGate() const;

    const Gate* gate = nullptr;
};

/// Stands still, wounded, for a survivor who may come to heal it.
class AI_AskHeal final : public AI_Idle {
public:
    using AI_Idle::AI_Idle;
    bool Check() override;
    bool finished() override { return !Check(); }

private:
    void PrepareInner() override;
    void Clear() override { controller.safePlace = normalSafePlace; }
    bool MayHeal(const PlayerObject& other) const;

    SafePlaceRange normalSafePlace;
};

} // namespace GameCore::Common::Game::AI::Actions
