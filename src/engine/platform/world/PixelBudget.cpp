/*
 * Adapts a pixel count to the measured drawing time and turns it into a picture size.
 */
#include "engine/platform/world/PixelBudget.h"

#include "engine/core/math/Numbers.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Engine {
namespace {

constexpr float LeastPixels = 640 * 360;
constexpr int FramesPerStep = 15;
constexpr float StepFactor = 0.8f;
// Further apart than one step, so that the picture doesn't swing between two sizes.
constexpr double SlowSeconds = 0.029;
// If time follows the pixels, a step down from 0.029 s gives 0.0232 s, still too slow to step up
// again.
constexpr double FastSeconds = 0.022;

} // namespace

void PixelBudget::Observe(double drawSeconds) {
    observedSeconds += drawSeconds;
    if (++observedFrames < FramesPerStep) return;
    // Taking both values also resets them for the next 15 frames.
    const double mean = std::exchange(observedSeconds, 0) / std::exchange(observedFrames, 0);
    if (mean > SlowSeconds) pixels = std::max(pixels * StepFactor, LeastPixels);
    if (mean < FastSeconds) pixels = std::min(pixels / StepFactor, MostPixels);
}

PixelSize PixelBudget::Fit(PixelSize screen) const {
    const auto width = static_cast<float>(screen.width);
    const auto height = static_cast<float>(screen.height);
    // Both sides shrink, hence the root: 1920 by 1080 at 921600 pixels gives a scale of 2/3.
    const float scale = std::min(std::sqrt(pixels / (width * height)), 1.f);
    return {Truncate(width * scale), Truncate(height * scale)};
}

} // namespace Engine
