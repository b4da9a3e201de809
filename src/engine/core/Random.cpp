/*
 * Draws gameplay numbers from a 64-bit state that advances with each draw, and fills buffers from
 * the kernel's generator, which also seeds the default constructor.
 */
#include "engine/core/Random.h"

#include <algorithm>
#include <cerrno>
#include <stdexcept>
#include <sys/random.h>
#include <system_error>

namespace Engine {

Random::Random() : state(0) { FillWithSecureRandom(std::as_writable_bytes(std::span(&state, 1))); }

// SplitMix64: one word of state, and statistically sound for anything a game draws.
std::uint64_t Random::NextBits() {
    std::uint64_t z = (state += 0x9E3779B97F4A7C15u);
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
    return z ^ (z >> 31);
}

// Keeps the top 53 bits, the precision of a double, so the largest result is 1 - 2^-53 and never
// rounds up to 1.
double Random::NextDouble() { return static_cast<double>(NextBits() >> 11) * 0x1.0p-53; }

std::int32_t Random::Next(std::int32_t end) { return Next(0, end); }

std::int32_t Random::Next(std::int32_t begin, std::int32_t end) {
    if (begin > end) throw std::invalid_argument("Random: the range ends before it begins");
    // Widened first, since the full range has a size beyond 32 bits. For Next(10, 16) the size is
    // 6, and random bits of 0x80000000 give 10 + 3 = 13.
    const auto size = static_cast<std::uint64_t>(std::int64_t{end} - begin);
    // 32 random bits times the size, high word: even to 2^-32, without a division.
    return static_cast<std::int32_t>(begin + static_cast<std::int64_t>(((NextBits() >> 32) * size) >> 32));
}

void FillWithSecureRandom(std::span<std::byte> bytes) {
    while (!bytes.empty()) {
        // May fill only part of the buffer, so the loop continues with the rest.
        const ssize_t filled = getrandom(bytes.data(), bytes.size(), 0);
        if (filled < 0 && errno == EINTR) continue;
        if (filled < 0) throw std::system_error(errno, std::generic_category(), "getrandom");
        bytes = bytes.subspan(static_cast<std::size_t>(filled));
    }
}

} // namespace Engine
