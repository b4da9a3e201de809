/*
 * Finds the two keys around a time and blends their values and slopes; the constructor checks the
 * order that this search relies on.
 */
#include "engine/core/math/Curve.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace Engine {

Curve::Curve(std::vector<Key> ascending) : keys(std::move(ascending)) {
    if (keys.empty() || !std::ranges::is_sorted(keys, {}, &Key::time))
        throw std::runtime_error("a curve needs keys in the order of their times");
}

float Curve::Evaluate(float time) const {
    // The first key strictly later than `time`, so `span` below is never zero, even when keys
    // share a time.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().value;
    if (next == keys.end()) return keys.back().value;

    // The cubic Hermite spline between the two keys.
    const Key& from = next[-1];
    const float span = next->time - from.time;
    const float t = (time - from.time) / span;
    // EaseIn at 0.5 gives a bend of -0.375, which lowers 0.5 to 0.125.
    const float bend = span * t * (1 - t) * (from.slope * (1 - t) - next->slope * t);
    return from.value + (next->value - from.value) * t * t * (3 - 2 * t) + bend;
}

} // namespace Engine
