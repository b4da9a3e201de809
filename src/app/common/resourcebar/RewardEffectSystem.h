#pragma once

#include "app/common/resourcebar/FlyingCoin.h"
#include "app/common/resourcebar/RewardEffect.h"

namespace GameCore::UI::Effects {

/// One running flight: it splits the amount into coins, and hands out each coin's share when it arrives.
class RewardEffectSystem {
public:
    /// Runs the effect's latest `flight`. The coins become children of `container`.
    RewardEffectSystem(
        const RewardEffect& effect,
        Engine::Handle<Engine::SceneObject> container,
        float timeToStart,
        std::function<void()> onEnded);

    void Play(float seconds);
    bool IsEnded() const { return _countOfUnitsForSpawn == 0 && _units.empty(); }
    /// Runs `onEnded`.
    void Dispose();

private:
    void Spawn(float seconds);
    void Land(const FlyingCoin& coin);
    Engine::Handle<Engine::SceneObject>
    Place(const Engine::SceneObject& sample, Engine::Vector3 position) const;

    const RewardEffect& _rewardEffect;
    Engine::Handle<Engine::SceneObject> _container;
    std::function<void()> _onEnded;
    std::function<void(int)> _onUnitReachedTarget;
    float _timeToStartSystem;
    float _timeToSpawn = 0;
    int _remainingAmount;
    Denomination _denomination;
    int _countOfUnitsForSpawn;
    std::vector<FlyingCoin> _units;
};

} // namespace GameCore::UI::Effects
