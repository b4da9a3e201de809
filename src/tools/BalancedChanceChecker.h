#pragma once

#include <cstdint>

namespace GameCore::Tools {

class GameRandom;

/// Rolls a chance without long streaks: the two rolls after a success fail, and after enough failures a
/// roll succeeds for certain, the sooner the smaller the multiplier.
class BalancedChanceChecker {
public:
    BalancedChanceChecker(GameRandom& source, float multiplier)
        : random(&source), forceTriggerChanceMultiplier(multiplier) {}

    bool Roll(float chance);
    /// Rolls for a given count of failures, without changing the checker's own count.
    bool Roll(float chance, std::int32_t count) const;

private:
    static constexpr std::int32_t repeatsBalancer = 2;

    GameRandom* random;
    float forceTriggerChanceMultiplier;
    std::int32_t checkCount = 0;
};

} // namespace GameCore::Tools
