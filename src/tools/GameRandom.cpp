/*
 * Draws random numbers for the game from the one generator `random`, so each call moves its
 * sequence on. Upper bounds passed to `Next` are exclusive, which decides the limits of each
 * method.
 */
#include "tools/GameRandom.h"

#include "engine/core/math/Numbers.h"

#include <cmath>

namespace GameCore::Tools {

// The top value is left out: base 10 with dispersion 3 gives 7 to 12.
std::int32_t GameRandom::GetRandom(std::int32_t base, std::int32_t dispersion) {
    return base + random.Next(-dispersion, dispersion);
}

float GameRandom::GetRandom(float base, float dispersion, float scale) {
    // Counts the steps of size `scale` across the range, rounded to absorb float error. Base 1,
    // dispersion 0.5 and scale 0.1 give 10 steps, so results run from 0.5 to 1.4.
    const float steps = std::nearbyint(2 * dispersion / scale);
    const std::int32_t step = random.Next(Engine::Truncate(steps));
    return base - dispersion + static_cast<float>(step) * scale;
}

float GameRandom::GetRandomFromRange(float min, float max) {
    return (max - min) * static_cast<float>(random.NextDouble()) + min;
}

std::int32_t GameRandom::GetRandomFromRange(std::int32_t min, std::int32_t max) {
    // Adding 1 makes `max` itself possible, unlike in the overload below. `max` must stay under
    // the largest 32-bit value, or the sum overflows.
    return random.Next(min, max + 1);
}

std::int32_t GameRandom::GetRandomFromRange(std::int32_t max) { return random.Next(max); }

std::int16_t GameRandom::GetRandomAngle() { return static_cast<std::int16_t>(random.Next(360)); }

} // namespace GameCore::Tools
