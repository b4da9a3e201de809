#pragma once

#include <algorithm>
#include <functional>
#include <initializer_list>

namespace Engine {

/// Whether an element, or its projection, equals the value.
template <class Range, class Value, class Projection = std::identity>
bool Contains(const Range& range, const Value& value, Projection projection = {}) {
    return std::ranges::find(range, value, projection) != std::ranges::end(range);
}

template <class Value>
bool IsOneOf(const Value& value, std::initializer_list<Value> candidates) {
    return Contains(candidates, value);
}

} // namespace Engine
