#pragma once

#include <atomic>
#include <cstdint>

/// Counters over all pathfinders of the process, for a server's statistics. Any thread may read them.
namespace Engine::PathCounters {

inline std::atomic<std::int32_t> requests = 0;
inline std::atomic<std::int32_t> calculated = 0;
inline std::atomic<std::int32_t> threadsInUse = 0;
inline std::atomic<float> lastMilliseconds = 0; ///< the duration of the last search

} // namespace Engine::PathCounters
