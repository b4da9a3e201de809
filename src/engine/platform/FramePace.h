#pragma once

#include <cstdint>

namespace Engine {

/// Limits how many frames begin per second, where vertical sync doesn't.
class FramePace {
public:
    /// Returns how long to wait at `now`, in milliseconds, before the next frame begins. A frame that comes
    /// late lets one other follow at once, so that this never delays frames which vertical sync already
    /// spaces.
    std::uint32_t WaitBeforeNext(std::uint64_t now, int framesPerSecond);

private:
    double due = 0;
};

} // namespace Engine
