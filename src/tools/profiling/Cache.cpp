/*
 * Keeps samples in a ring under a mutex. Once it is full, Add overwrites the oldest, and both
 * figures are computed from the whole ring when asked for.
 */
#include "tools/profiling/Cache.h"

#include <algorithm>
#include <numeric>

namespace GameCore::Diagnostics {

void Cache::Add(std::int64_t sample) {
    const std::lock_guard lock(sync);
    samples[index] = sample;
    index = (index + 1) % samples.size();
    // With 100 slots, the 101st sample goes to slot 0 and the count stays 100.
    count = std::min(count + 1, samples.size());
}

std::int64_t Cache::Average() const {
    const std::lock_guard lock(sync);
    if (count == 0) return 0;
    // The samples not yet taken are 0.
    return std::reduce(samples.begin(), samples.end()) / static_cast<std::int64_t>(count);
}

std::int64_t Cache::Max() const {
    const std::lock_guard lock(sync);
    return std::max<std::int64_t>(0, std::ranges::max(samples));
}

} // namespace GameCore::Diagnostics
