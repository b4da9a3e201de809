#pragma once

#include "simulation/gameplay/ai/actions/AI_Move.h"

namespace GameCore::Common::Game::AI::Actions {

/// Follows a survivor who can be hit, aiming at where that survivor is about to be.
class AI_FollowSurvivor : public AI_Move {
public:
    explicit AI_FollowSurvivor(PlayerAI& ai) : AI_Move(ai, ChaseRepathTime) {}

protected:
    bool CheckTarget(const GameInstance& target) const override;
    void FindPath(const GameInstance& target) override;
};

class AI_FollowNearestSurvivor : public AI_FollowSurvivor {
public:
    using AI_FollowSurvivor::AI_FollowSurvivor;

private:
    GameInstance* GetTarget() override;
};

class AI_FollowNearestSurvivorPowerOn final : public AI_FollowNearestSurvivor {
public:
    using AI_FollowNearestSurvivor::AI_FollowNearestSurvivor;
    bool Check() override { return IsPowerOn() && AI_FollowNearestSurvivor::Check(); }
};

class AI_FollowRandomSurvivor final : public AI_FollowSurvivor {
public:
    using AI_FollowSurvivor::AI_FollowSurvivor;

private:
    GameInstance* GetTarget() override;
};

/// Chases a survivor within its vision distance, even behind walls, and throws what it has.
class AI_PursuitSurvivor final : public AI_FollowSurvivor {
public:
    using AI_FollowSurvivor::AI_FollowSurvivor;
    void Process() override;
    bool finished() override { return AI_FollowSurvivor::finished() || unseen.expired(); }

private:
    GameInstance* GetTarget() override;
    void PrepareInner() override;
    bool IsNear(const GameInstance& target) const;

    UnseenTimer unseen;
};

/// Walks to where a random survivor is now.
class AI_GoToSurvivor final : public AI_Move {
public:
    using AI_Move::AI_Move;

private:
    GameInstance* GetTarget() override;
};

/// Follows the survivor whose footprints it sees.
class AI_FollowSteps final : public AI_Move {
public:
    explicit AI_FollowSteps(PlayerAI& ai) : AI_Move(ai, 0.3f) {}
    void Process() override;

private:
    GameInstance* GetTarget() override;
};

/// Walks from gate to gate once the power is on.
class AI_PatrolExits final : public AI_Move {
public:
    using AI_Move::AI_Move;
    bool Check() override { return IsPowerOn(); }

private:
    GameInstance* GetTarget() override;
    bool CheckTarget(const GameInstance& target) const override;

    Gate* lastGate = nullptr;
};

} // namespace GameCore::Common::Game::AI::Actions
