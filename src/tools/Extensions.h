#pragma once

#include "engine/core/Random.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <ranges>
#include <stdexcept>
#include <utility>
#include <vector>

/// Collection helpers that the standard library lacks.
namespace GameCore::Tools::Extensions {

/// The process-wide random source of these functions, separate from the match's.
Engine::Random& SharedRandom();

template <class List>
void Shuffle(List& list) {
    for (auto n = static_cast<std::int32_t>(std::ranges::size(list)); n > 1;) {
        const std::int32_t k = SharedRandom().Next(n--);
        std::ranges::swap(list[k], list[n]);
    }
}

/// Returns a random element, or the type's default value for an empty list.
template <std::ranges::forward_range List>
std::ranges::range_value_t<List> Random(List&& list) {
    const auto count = static_cast<std::int32_t>(std::ranges::distance(list));
    if (count == 0) return {};
    return *std::ranges::next(std::ranges::begin(list), SharedRandom().Next(count));
}

/// Returns `count` different elements in random order, or none for an empty list.
template <std::ranges::forward_range List>
std::vector<std::ranges::range_value_t<List>> Random(List&& list, std::size_t amount) {
    std::vector<std::ranges::range_value_t<List>> picked;
    std::ranges::copy(list, std::back_inserter(picked));
    if (picked.empty()) return picked;
    if (amount > picked.size()) throw std::invalid_argument("Random: the list has fewer elements");
    Shuffle(picked);
    picked.resize(amount);
    return picked;
}

/// The first element that satisfies the predicate; the type's default value when none does. The last
/// one is the first of `std::views::reverse(list)`.
template <std::ranges::forward_range List, class Predicate>
std::ranges::range_value_t<List> FirstMatch(List&& list, Predicate predicate) {
    const auto found = std::ranges::find_if(list, predicate);
    if (found == std::ranges::end(list)) return {};
    return *found;
}

} // namespace GameCore::Tools::Extensions
