#pragma once

#include <cstdint>
#include <string>

namespace GameCore::Testing {

/// Returns the drawing of an `Arena` of real size, 70 by 70 units: two gates, and nine plots with houses and
/// ruins among which the seed deals out 7 generators, 5 cages and the spawn points.
std::string GenerateArena(std::uint64_t seed);

} // namespace GameCore::Testing
