/*
 * Spawns the coins of one flight at intervals, steps those in the air and pays out a share for
 * each that lands. The flight has ended when no coin is left to spawn or to move; its owner then
 * calls `Dispose`.
 */
#include "app/common/resourcebar/RewardEffectSystem.h"

#include <algorithm>

namespace GameCore::UI::Effects {

namespace {
constexpr float FlashSeconds = 0.5f;
}

// The callback is copied, because the next flight of this type replaces `flight`. The amount, the
// denomination and the count are each derived from the one before, so their order in the class
// matters.
RewardEffectSystem::RewardEffectSystem(
    const RewardEffect& effect,
    Engine::Handle<Engine::SceneObject> container,
    float timeToStart,
    std::function<void()> onEnded)
    : _rewardEffect(effect), _container(std::move(container)), _onEnded(std::move(onEnded)),
      _onUnitReachedTarget(effect.flight.OnUnitReachedTarget), _timeToStartSystem(timeToStart),
      _remainingAmount(effect.flight.RewardAmountParameter),
      _denomination(effect.ChooseDenomination(_remainingAmount)), _countOfUnitsForSpawn(_denomination.count) {
}

void RewardEffectSystem::Play(float seconds) {
    _timeToStartSystem -= seconds;
    if (_timeToStartSystem > 0) return;
    if (_countOfUnitsForSpawn > 0) Spawn(seconds);
    for (FlyingCoin& coin : _units) {
        coin.Step(seconds);
        if (coin.hasArrived()) Land(coin);
    }
    // Landed coins are erased after the loop, as erasing inside it would upset the iteration.
    std::erase_if(_units, std::mem_fn(&FlyingCoin::hasArrived));
}

void RewardEffectSystem::Dispose() {
    // Emptied before it is called, so a second call does nothing.
    if (_onEnded) std::exchange(_onEnded, nullptr)();
}

void RewardEffectSystem::Spawn(float seconds) {
    _timeToSpawn += seconds;
    if (_timeToSpawn < _rewardEffect.TimeToSpawn) return;
    // Time beyond the interval is dropped, so a long frame still spawns a single coin.
    _timeToSpawn = 0;
    --_countOfUnitsForSpawn;
    const auto coin = Place(*_rewardEffect.RewardTemplate, _rewardEffect.flight.StartPositionParameter);
    coin->transform().localScale(
        Engine::Vector3::One * (_rewardEffect.Scale * _denomination.scaleCoefficient));
    _units.emplace_back(_rewardEffect, coin);
}

void RewardEffectSystem::Land(const FlyingCoin& coin) {
    Place(*_rewardEffect.EndEffectTemplate, coin.object()->transform().position())
        ->DestroyAfter(FlashSeconds);
    coin.object()->Destroy();
    // The last coin gets what is left: 25 in tens is paid as 10, 10 and 5.
    const int share = std::min(_denomination.nominal, _remainingAmount);
    _remainingAmount -= share;
    if (_onUnitReachedTarget) _onUnitReachedTarget(share);
}

Engine::Handle<Engine::SceneObject>
RewardEffectSystem::Place(const Engine::SceneObject& sample, Engine::Vector3 position) const {
    const auto copy = sample.Clone(_container);
    copy->transform().position(position);
    copy->active(true);
    return copy;
}

} // namespace GameCore::UI::Effects
