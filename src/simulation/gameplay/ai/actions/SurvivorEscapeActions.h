#pragma once

#include "simulation/gameplay/ai/actions/AI_Move.h"
#include "simulation/gameplay/movement/IPathfinder.h"

namespace GameCore::Common::Game::AI::Actions {

/// Runs for an exit once the power is on.
class AI_EscapeLevel final : public AI_Move {
public:
    using AI_Move::AI_Move;
    bool Check() override { return IsPowerOn() && AI_Move::Check(); }

private:
    GameInstance* GetTarget() override;
};

/// Runs away from the maniac, and uses whatever item helps with that.
class AI_Flee : public AI_Move {
public:
    void Process() override;

protected:
    AI_Flee(PlayerAI& ai, PathType type) : AI_Move(ai, ChaseRepathTime), pathType(type) {}

    /// Whether the maniac is neither invisible nor in disguise.
    bool IsManiacRecognizable() const;

private:
    GameInstance* GetTarget() override;
    void FindPath(const GameInstance& target) override;

    const PathType pathType;
};

/// Flees from a maniac that it sees.
class AI_EscapeManiac final : public AI_Flee {
public:
    explicit AI_EscapeManiac(PlayerAI& ai) : AI_Flee(ai, PathType::EscapeStrong) {}
    bool Check() override;
    void Process() override;
    bool finished() override { return AI_Flee::finished() || unseen.expired(); }

private:
    void PrepareInner() override;
    bool SeesManiac() const;

    UnseenTimer unseen;
};

/// Gets away, out of fear, from a maniac that is near.
class AI_FindSafePlace final : public AI_Flee {
public:
    explicit AI_FindSafePlace(PlayerAI& ai) : AI_Flee(ai, PathType::EscapeSimple) {}
    bool Check() override;
    bool finished() override;
};

} // namespace GameCore::Common::Game::AI::Actions
