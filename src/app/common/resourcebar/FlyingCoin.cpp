/*
 * Steps one coin through its states, with at most one change of state in each call. It reads
 * speeds, pause and end point from the shared settings as it goes, while target, current speed and
 * remaining rest are its own. Speed changes by a factor per step, whereas distance is speed times
 * seconds.
 */
#include "app/common/resourcebar/FlyingCoin.h"

#include "app/common/resourcebar/RewardEffect.h"
#include "engine/core/math/Mathf.h"
#include "tools/Extensions.h"

#include <cmath>

namespace GameCore::UI::Effects {

FlyingCoin::FlyingCoin(const RewardEffect& settings, Engine::Handle<Engine::SceneObject> coin)
    : effect(&settings), reward(std::move(coin)) {}

void FlyingCoin::Step(float seconds) {
    switch (state) {
    case State::PositionSelection:
        return SelectPosition();
    case State::MovingAfterSpawn:
        return Scatter(seconds);
    case State::Awaiting:
        return Await(seconds);
    case State::Moving:
        return Fly(seconds);
    case State::Finish:
        return;
    }
}

void FlyingCoin::SelectPosition() {
    Engine::Random& random = Tools::Extensions::SharedRandom();
    const auto radians = static_cast<float>(random.Next(360)); // whole radians cover the circle well enough
    // A random share between the inner and the outer edge: with a `RadiusRangeMin` of 0.5, a draw
    // of 0.5 gives 0.75 of `Radius`.
    const float share =
        Engine::Mathf::Lerp(effect->RadiusRangeMin, 1.f, static_cast<float>(random.NextDouble()));
    const Engine::Vector3 direction{std::cos(radians), std::sin(radians), 0};
    targetPoint = reward->transform().position() + direction * (effect->Radius * share);
    currentSpeed = effect->SpeedMovingAfterSpawn;
    state = State::MovingAfterSpawn;
}

void FlyingCoin::Scatter(float seconds) {
    // Keeps the coin from slowing until it hardly moves: a start speed of 300 and a coefficient of
    // 3 give a floor of 100.
    const float floor = effect->SpeedMovingAfterSpawn / effect->MinSpeedCoefficient;
    currentSpeed = std::max(currentSpeed / speedFactor(), floor);
    if (!MoveBy(currentSpeed * seconds)) return;
    // No value means no rest at all, while a value of 0 still spends one step in `Awaiting`.
    if (!effect->flight.DelayBetweenStates) return StartFinalMove();
    awaitTime = *effect->flight.DelayBetweenStates;
    state = State::Awaiting;
}

void FlyingCoin::Await(float seconds) {
    awaitTime -= seconds;
    if (awaitTime <= 0) StartFinalMove();
}

void FlyingCoin::StartFinalMove() {
    targetPoint = effect->flight.EndPositionParameter;
    // Growth is by multiplication, so it can't begin at 0. At 10 percent the first steps use 1.1
    // and 1.21, up to `SpeedMoving`.
    currentSpeed = 1;
    state = State::Moving;
}

void FlyingCoin::Fly(float seconds) {
    currentSpeed = std::min(currentSpeed * speedFactor(), effect->SpeedMoving);
    if (MoveBy(currentSpeed * seconds)) state = State::Finish;
}

bool FlyingCoin::MoveBy(float distance) {
    const Engine::Vector3 position = reward->transform().position();
    const Engine::Vector3 way = targetPoint - position;
    reward->transform().position(position + way.Limited(distance));
    // Measured before the move: if the way was no longer than the step, the coin now stands on its
    // target.
    return way.Length() <= distance;
}

float FlyingCoin::speedFactor() const { return 1 + effect->SpeedCoefficient / 100; }

} // namespace GameCore::UI::Effects
