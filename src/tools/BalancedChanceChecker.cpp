#include "tools/BalancedChanceChecker.h"

#include "tools/GameRandom.h"

namespace GameCore::Tools {

bool BalancedChanceChecker::Roll(float chance) {
    const bool success = Roll(chance, checkCount);
    checkCount = success ? -repeatsBalancer : checkCount + 1;
    return success;
}

bool BalancedChanceChecker::Roll(float chance, std::int32_t count) const {
    if (count < 0) return false;
    // A penalty can push a chance below 0, which must not force a success.
    const float forcedAt = forceTriggerChanceMultiplier / chance;
    if (chance > 0 && forcedAt <= static_cast<float>(count + repeatsBalancer + 1)) return true;
    return random->RollWithChance(static_cast<double>(chance));
}

} // namespace GameCore::Tools
