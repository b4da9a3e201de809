#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string_view>

/// Has a namespace of its own, since the type would hide the operator `Map` from all match objects.
namespace GameCore::Data::Maps {

/// The maps that a match can take place on.
enum class Map : std::int32_t { Bunker = 1, Village = 2, City = 3 };
constexpr auto EnumValues(Map) { return std::array{Map::Bunker, Map::Village, Map::City}; }
inline constexpr int Count = static_cast<int>(EnumValues(Map{}).size());

constexpr std::string_view ToText(Map map) {
    return std::array<std::string_view, 3>{"Bunker", "Village", "City"}.at(static_cast<std::size_t>(map) - 1);
}

} // namespace GameCore::Data::Maps
