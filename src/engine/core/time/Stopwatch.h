#pragma once

#include <cstdint>

namespace Engine {

/// Measures elapsed time on the current time source.
class Stopwatch {
public:
    static Stopwatch StartNew();

    void Start();
    void Stop();
    /// Stops the stopwatch and resets it to zero.
    void Reset();
    void Restart();

    bool isRunning() const { return running; }
    std::int64_t elapsedTicks() const;        ///< ticks of 100 ns
    std::int64_t elapsedMilliseconds() const; ///< whole milliseconds

private:
    std::int64_t startedAt = 0;
    std::int64_t collected = 0;
    bool running = false;
};

} // namespace Engine
