#pragma once

#include "simulation/gameplay/ai/AIBaseAction.h"

namespace GameCore::Common::Game::AI::Actions {

/// Walks to a target, and plans the path anew every `repathTime` seconds. A maniac breaks the doors that are
/// in its way.
class AI_Move : public AIBaseAction {
public:
    /// With a `period` of 0 the path is planned once.
    explicit AI_Move(PlayerAI& ai, float period = 0) : AIBaseAction(ai), repathTime(period) {}

    bool Check() override { return GetTarget() != nullptr; }
    void Process() override;
    bool finished() override;

protected:
    static constexpr float ChaseRepathTime = 0.7f;

    virtual GameInstance* GetTarget() { return nullptr; }
    /// Whether the walk to this target is still worth it.
    virtual bool CheckTarget(const GameInstance&) const { return true; }
    virtual void FindPath(const GameInstance& target);

    void PrepareInner() override;
    void Clear() override;
    void Repath();

    GameInstance* currentTarget = nullptr;

private:
    const float repathTime;
    float repathCountdown = 0;
};

/// Counts down while a chase has lost sight of the other side.
class UnseenTimer {
public:
    void Restart() { secondsLeft = unseenTime; }
    void Update(bool isSeen, float deltaTime) { secondsLeft = isSeen ? unseenTime : secondsLeft - deltaTime; }
    bool expired() const { return secondsLeft <= 0; }

private:
    static constexpr float unseenTime = 5;
    float secondsLeft = unseenTime;
};

} // namespace GameCore::Common::Game::AI::Actions
