#pragma once

#include "engine/platform/Bitmap.h"

namespace Engine {

/// How many pixels a software renderer may spend on the world, so that it keeps 30 frames a second.
class PixelBudget {
public:
    /// Records how long a frame took to draw. The budget follows the mean of several, step by step.
    void Observe(double drawSeconds);
    /// The largest size of the screen's shape that the budget allows.
    PixelSize Fit(PixelSize screen) const;

private:
    static constexpr float MostPixels = 1280 * 720;

    float pixels = MostPixels;
    double observedSeconds = 0;
    int observedFrames = 0;
};

} // namespace Engine
