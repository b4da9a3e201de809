#include "engine/platform/FramePace.h"

#include <algorithm>
#include <cmath>

namespace Engine {

std::uint32_t FramePace::WaitBeforeNext(std::uint64_t now, int framesPerSecond) {
    const double period = 1000. / framesPerSecond;
    const auto time = static_cast<double>(now);
    due = std::max(due + period, time - period);
    return static_cast<std::uint32_t>(std::ceil(std::max(due - time, 0.)));
}

} // namespace Engine
