#pragma once

#include <array>
#include <cstdint>

/// Has a namespace of its own, since the type would hide the operator `Map` from all match objects.
namespace GameCore::Data::Maps {

/// The maps that a match can take place on.
enum class Map : std::int32_t { Bunker = 1, Village = 2, City = 3 };
constexpr auto EnumValues(Map) { return std::array{Map::Bunker, Map::Village, Map::City}; }

} // namespace GameCore::Data::Maps
