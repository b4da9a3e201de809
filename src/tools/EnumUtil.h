#pragma once

#include <algorithm>
#include <cstddef>
#include <stdexcept>
#include <type_traits>
#include <vector>

/// The values of an enumeration, which lists them in a function beside itself:
///
///     enum class Map { Bunker = 1, Village };
///     constexpr auto EnumValues(Map) { return std::array{Map::Bunker, Map::Village}; }
namespace GameCore::Tools::EnumUtil {

/// All values, ordered as unsigned numbers.
template <class Enumeration>
std::vector<Enumeration> GetValues() {
    using Number = std::make_unsigned_t<std::underlying_type_t<Enumeration>>;
    const auto listed = EnumValues(Enumeration{});
    std::vector<Enumeration> values(listed.begin(), listed.end());
    std::ranges::sort(values, {}, [](Enumeration value) { return static_cast<Number>(value); });
    return values;
}

/// The first `count` of them.
template <class Enumeration>
std::vector<Enumeration> GetValues(std::size_t count) {
    std::vector<Enumeration> values = GetValues<Enumeration>();
    if (count > values.size()) throw std::out_of_range("The enumeration has fewer values");
    values.resize(count);
    return values;
}

} // namespace GameCore::Tools::EnumUtil
