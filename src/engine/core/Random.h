#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace Engine {

/// A uniform random number generator for gameplay. Each instance has its own sequence.
class Random {
public:
    /// Seeded unpredictably.
    Random();
    /// Seeded for a test: equal seeds give equal sequences, on every platform.
    explicit Random(std::uint64_t seed) : state(seed) {}

    double NextDouble();                                     ///< in [0, 1)
    std::int32_t Next(std::int32_t end);                     ///< in [0, end); 0 when end is 0
    std::int32_t Next(std::int32_t begin, std::int32_t end); ///< in [begin, end); begin when they are equal

private:
    std::uint64_t NextBits();

    std::uint64_t state;
};

/// Fills `bytes` from the operating system's source, for unguessable identities and tokens.
void FillWithSecureRandom(std::span<std::byte> bytes);

} // namespace Engine
