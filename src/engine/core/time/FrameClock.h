#pragma once

#include <cstdint>

namespace Engine {

/// The time of the frame loop, read from the current TimeSource.
class FrameClock {
public:
    static constexpr float FixedStepSeconds = 0.02f;

    FrameClock();

    /// The number of the frame; 0 before the first.
    std::int64_t frame() const { return frames; }
    /// Seconds of game time since the previous frame.
    float frameTime() const;
    /// Seconds of real time since the previous frame.
    float realFrameTime() const;
    /// Seconds of game time since the start. Constant during a frame, like `frameTime`.
    double gameTime() const;
    /// Seconds of real time since the start. Also advances during a frame.
    double realTime() const;

    /// The speed of game time: 1 is real time, and 0 pauses it.
    float scale() const { return gameScale; }
    void scale(float v);

    /// Excludes the time since the last frame from game time, as after a long load.
    void SkipGap();

private:
    friend class RoutineRunner;
    friend class Stage;

    void BeginFrame();
    /// Takes the next fixed step, if it is due.
    bool TakeFixedStep();

    std::int64_t startedAt; // all in ticks of the TimeSource
    std::int64_t previous;
    std::int64_t gameTicks = 0;
    std::int64_t frameTicks = 0;
    std::int64_t realFrameTicks = 0;
    std::int64_t steppedTicks = 0;
    std::int64_t frames = 0;
    float gameScale = 1;
};

} // namespace Engine
