#pragma once

#include "engine/core/Random.h"
#include "tools/BalancedChanceChecker.h"

#include <cstdint>

namespace GameCore::Tools {

/// The random numbers of a match. Chances lie between 0 and 1.
class GameRandom {
public:
    GameRandom() = default;
    /// Seeded for a test.
    explicit GameRandom(std::uint64_t seed) : random(seed) {}

    double NextDouble() { return random.NextDouble(); } ///< in [0, 1)
    bool RollFiftyFifty() { return RollWithChance(0.5); }
    bool RollWithChance(double chance) { return random.NextDouble() <= chance; }

    /// From base - dispersion to base + dispersion - 1.
    std::int32_t GetRandom(std::int32_t base, std::int32_t dispersion);
    /// The same in steps of `scale`.
    float GetRandom(float base, float dispersion, float scale);

    float GetRandomFromRange(float min, float max);
    std::int32_t GetRandomFromRange(std::int32_t min, std::int32_t max); ///< including both
    std::int32_t GetRandomFromRange(std::int32_t max);                   ///< from 0, without max
    std::int16_t GetRandomAngle();                                       ///< whole degrees, 0 to 359

    /// The checker draws from this object, which must outlive it.
    BalancedChanceChecker CreateChanceChecker(float multiplier) { return {*this, multiplier}; }

private:
    Engine::Random random;
};

} // namespace GameCore::Tools
