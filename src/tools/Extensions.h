#pragma once

#include "engine/core/Random.h"

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <iterator>
#include <ranges>
#include <stdexcept>
#include <type_traits>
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

struct AnyElement {
    constexpr bool operator()(const auto&) const { return true; }
};

/// The first element that satisfies the predicate; the type's default value when none does.
template <std::ranges::forward_range List, class Predicate = AnyElement>
std::ranges::range_value_t<List> FirstMatch(List&& list, Predicate predicate = {}) {
    const auto found = std::ranges::find_if(list, predicate);
    if (found == std::ranges::end(list)) return {};
    return *found;
}
/// The same from the end of the list.
template <std::ranges::bidirectional_range List, class Predicate = AnyElement>
std::ranges::range_value_t<List> LastMatch(const List& list, Predicate predicate = {}) {
    return FirstMatch(std::views::reverse(list), predicate);
}

/// The last `count` elements, or all when there are fewer.
template <std::ranges::sized_range List>
std::vector<std::ranges::range_value_t<List>> TakeLast(const List& list, std::size_t count) {
    const std::size_t skipped = std::ranges::size(list) - std::min(count, std::ranges::size(list));
    return {std::ranges::next(std::ranges::begin(list), skipped), std::ranges::end(list)};
}

template <std::ranges::input_range List, class Action>
void ForEach(List&& list, Action action) {
    std::ranges::for_each(list, action);
}

template <std::ranges::sized_range List, class Converter>
auto ConvertAll(const List& list, Converter converter) {
    std::vector<std::decay_t<std::invoke_result_t<Converter&, std::ranges::range_reference_t<const List>>>>
        converted;
    converted.reserve(std::ranges::size(list));
    std::ranges::transform(list, std::back_inserter(converted), converter);
    return converted;
}

// The functions below take a pointer, and leave it null. They do nothing for a null one.

template <class Pointer>
void DisposeSafe(Pointer& disposable) {
    if (!disposable) return;
    disposable->Dispose();
    disposable = nullptr;
}

template <class Pointer>
void ClearSafe(Pointer& collection) {
    if (!collection) return;
    collection->clear();
    collection = nullptr;
}

/// Disposes the elements, or the values of a map. If one throws, the collection stays as it was.
template <class Pointer>
void ClearAndDisposeSafe(Pointer& collection) {
    if (!collection) return;
    for (const auto& element : *collection) {
        if constexpr (requires { element.second->Dispose(); }) {
            element.second->Dispose();
        } else {
            element->Dispose();
        }
    }
    ClearSafe(collection);
}

} // namespace GameCore::Tools::Extensions
