/*
 * Keeps time in whole ticks and converts to seconds only on request, so that no error of
 * fractional seconds builds up. BeginFrame measures and scales the time since the last reading,
 * and TakeFixedStep then uses up the game time in equal steps.
 */
#include "engine/core/time/FrameClock.h"

#include "engine/core/time/TimeSource.h"

#include <cmath>
#include <stdexcept>

namespace Engine {
namespace {

constexpr std::int64_t FixedStepTicks = TimeSource::TicksPerSecond / 50; // FixedStepSeconds without its error

double InSeconds(std::int64_t ticks) {
    return static_cast<double>(ticks) / static_cast<double>(TimeSource::TicksPerSecond);
}

} // namespace

FrameClock::FrameClock() : startedAt(TimeSource::Current().Ticks()), previous(startedAt) {}

float FrameClock::frameTime() const { return static_cast<float>(InSeconds(frameTicks)); }

float FrameClock::realFrameTime() const { return static_cast<float>(InSeconds(realFrameTicks)); }

double FrameClock::gameTime() const { return InSeconds(gameTicks); }

double FrameClock::realTime() const { return InSeconds(TimeSource::Current().Ticks() - startedAt); }

void FrameClock::scale(float v) {
    // Written as a negation so that NaN, which fails every comparison, is rejected as well.
    if (!(v >= 0 && std::isfinite(v)))
        throw std::invalid_argument("FrameClock: time can't run at that scale");
    gameScale = v;
}

void FrameClock::BeginFrame() {
    const std::int64_t now = TimeSource::Current().Ticks();
    realFrameTicks = now - previous;
    frameTicks = std::llround(static_cast<double>(realFrameTicks) * static_cast<double>(gameScale));
    gameTicks += frameTicks;
    previous = now;
    ++frames;
}

// Takes one step per call, so a caller repeats it until it returns false. With 0.05 s of game time
// two steps are due, and 0.01 s stays for later frames.
bool FrameClock::TakeFixedStep() {
    if (gameTicks - steppedTicks < FixedStepTicks) return false;
    steppedTicks += FixedStepTicks;
    return true;
}

void FrameClock::SkipGap() { previous = TimeSource::Current().Ticks(); }

} // namespace Engine
