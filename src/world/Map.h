#pragma once

#include <array>
#include <cstdint>

namespace GameCore::Data {

/// The maps that a match can take place on.
enum class Map : std::int32_t { Bunker = 1, Village = 2, City = 3 };
constexpr auto EnumValues(Map) { return std::array{Map::Bunker, Map::Village, Map::City}; }

} // namespace GameCore::Data
