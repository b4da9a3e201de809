#pragma once

#include <cstddef>
#include <cstdint>
#include <mutex>
#include <vector>

namespace GameCore::Diagnostics {

/// The newest samples of a figure. One thread may add them while others read.
class Cache {
public:
    explicit Cache(std::size_t size) : samples(size) {}

    void Add(std::int64_t sample);

    std::int64_t Average() const; ///< without its fraction; 0 without samples
    std::int64_t Max() const;     ///< never below 0

private:
    mutable std::mutex sync;
    std::vector<std::int64_t> samples; // a ring
    std::size_t index = 0;             // the index for the next sample
    std::size_t count = 0;
};

} // namespace GameCore::Diagnostics
