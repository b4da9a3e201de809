#pragma once

#include "simulation/gameplay/ai/actions/AI_Move.h"
#include "simulation/objects/MapPoint.h"

namespace GameCore::Common::Game::AI::Actions {

/// Stands for one update.
class AI_Idle : public AIBaseAction {
public:
    using AIBaseAction::AIBaseAction;
    bool Check() override { return true; }
    bool finished() override { return true; }
    bool IgnoreIdleCheck() const override { return true; }
};

/// Walks to a spot where no object stands.
class AI_MoveToPoint : public AI_Move {
public:
    using AI_Move::AI_Move;

protected:
    GameInstance* MarkAt(Point point);

private:
    Data::MapPoint marker;
};

/// Walks to a random point of the map, in disguise if it can.
class AI_Explore final : public AI_MoveToPoint {
public:
    using AI_MoveToPoint::AI_MoveToPoint;
    bool Check() override { return true; }
    void Process() override;

private:
    GameInstance* GetTarget() override;
};

/// Walks to the first marker on its minimap.
class AI_CheckNotification final : public AI_MoveToPoint {
public:
    using AI_MoveToPoint::AI_MoveToPoint;

private:
    GameInstance* GetTarget() override;
};

/// Walks to a random generator that isn't repaired. A survivor settles for one that it passes on the way.
class AI_MoveGenerator final : public AI_Move {
public:
    using AI_Move::AI_Move;
    bool Check() override;
    void Process() override;

private:
    GameInstance* GetTarget() override;
    bool CheckTarget(const GameInstance& target) const override;
    void SwitchToNearbyGenerator();
};

/// Walks to a random cage that holds a survivor.
class AI_MoveCage final : public AI_Move {
public:
    using AI_Move::AI_Move;
    bool Check() override;

private:
    GameInstance* GetTarget() override;
    bool CheckTarget(const GameInstance& target) const override;
};

/// Walks to a wounded survivor.
class AI_MovePlayer : public AI_Move {
public:
    using AI_Move::AI_Move;

private:
    GameInstance* GetTarget() override;
    bool CheckTarget(const GameInstance& target) const override;
};

/// The same once the power is on.
class AI_MoveEscapePlayer final : public AI_MovePlayer {
public:
    using AI_MovePlayer::AI_MovePlayer;
    bool Check() override { return IsPowerOn() && AI_MovePlayer::Check(); }
};

/// Whether the cage holds a survivor who can still be freed.
bool HoldsPrisoner(const Cage* cage);

} // namespace GameCore::Common::Game::AI::Actions
