#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI::Effects {

class RewardEffect;

/// Moves one coin: it scatters and slows down, may rest, and then speeds up to the end of the flight.
class FlyingCoin {
public:
    FlyingCoin(const RewardEffect& settings, Engine::Handle<Engine::SceneObject> coin);

    void Step(float seconds);
    bool hasArrived() const { return state == State::Finish; }
    const Engine::Handle<Engine::SceneObject>& object() const { return reward; }

private:
    enum class State { PositionSelection, MovingAfterSpawn, Awaiting, Moving, Finish };

    void SelectPosition();
    void Scatter(float seconds);
    void Await(float seconds);
    void StartFinalMove();
    void Fly(float seconds);
    /// Returns whether the coin is at its target.
    bool MoveBy(float distance);
    float speedFactor() const;

    const RewardEffect* effect;
    Engine::Handle<Engine::SceneObject> reward;
    State state = State::PositionSelection;
    Engine::Vector3 targetPoint;
    float currentSpeed = 0;
    float awaitTime = 0;
};

} // namespace GameCore::UI::Effects
