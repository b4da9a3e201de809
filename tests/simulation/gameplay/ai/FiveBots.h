#pragma once

#include "simulation/TestMatch.h"

#include <cstdint>
#include <string>

namespace GameCore::Testing {

/// A match of five bots on a generated arena. The seed also decides their levels.
class FiveBots {
public:
    static constexpr float TickSeconds = 1.0f / 60;
    static constexpr float MaxSeconds = 20 * 60;

    explicit FiveBots(std::uint64_t seed);
    /// Plays on an exported map, with the bots that a new account meets.
    FiveBots(Data::Maps::Map map, std::uint64_t seed);

    void Tick() { match.Tick(TickSeconds); }
    /// Whether every survivor is dead or has escaped.
    bool IsOver() const;
    bool IsPlaying() const { return !IsOver() && seconds() < MaxSeconds; }
    float seconds() const;

    const std::string name;  ///< the exported map, if any, and the seed
    const std::string arena; ///< empty on an exported map
    TestMatch match;
};

} // namespace GameCore::Testing
