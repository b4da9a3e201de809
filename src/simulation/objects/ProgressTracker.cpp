#include "simulation/objects/ProgressTracker.h"

#include <utility>

namespace GameCore::Data {

void ProgressTracker::Add(float seconds) {
    collected += seconds;
    if (collected < checkInterval) return;
    // A long tick carries it past the interval, which raises the chance accordingly.
    const float odds = chance.value() * std::exchange(collected, 0) / checkInterval;
    if (odds > 0 && random.NextDouble() < static_cast<double>(odds)) trigger();
}

} // namespace GameCore::Data
