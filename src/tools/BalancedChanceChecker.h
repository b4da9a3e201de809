#pragma once

#include <cstdint>

namespace GameCore::Tools {

class GameRandom;

/// Rolls a chance without long streaks: the two rolls after a success fail, and after enough failures a
/// roll succeeds for certain, the sooner the smaller the multiplier.
class BalancedChanceChecker {
public:
    BalancedChanceChecker(GameRandom& random, float forceTriggerChanceMultiplier)
        : _random(&random), _forceTriggerChanceMultiplier(forceTriggerChanceMultiplier) {}

    bool Roll(float chance);
    /// The roll for a given count of failures; leaves the checker's own count alone.
    bool Roll(float chance, std::int32_t count) const;

private:
    static constexpr std::int32_t repeatsBalancer = 2;

    GameRandom* _random;
    float _forceTriggerChanceMultiplier;
    std::int32_t _checkCount = 0;
};

} // namespace GameCore::Tools
