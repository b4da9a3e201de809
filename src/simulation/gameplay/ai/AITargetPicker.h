#pragma once

#include "tools/GameRandom.h"
#include "tools/geometry/Point.h"

#include <algorithm>
#include <cstdint>
#include <ranges>
#include <vector>

/// Ways to choose among the objects of a level. Each choice is null if none is acceptable.
namespace GameCore::Common::Game::AI::AITargetPicker {

inline constexpr auto Any = [](const auto*) { return true; };

template <class T, class Condition>
bool HasTarget(const std::vector<T*>& objects, Condition accepts) {
    return std::ranges::any_of(objects, accepts);
}

template <class T, class Condition>
T* GetRandom(const std::vector<T*>& objects, Condition accepts, Tools::GameRandom& random) {
    auto candidates = objects | std::views::filter(accepts);
    const auto count = static_cast<std::int32_t>(std::ranges::distance(candidates));
    return count == 0 ? nullptr : *std::ranges::next(candidates.begin(), random.GetRandomFromRange(count));
}

/// Of equally near ones, returns the first.
template <class T, class Condition>
T* GetNearest(const std::vector<T*>& objects, Condition accepts, Tools::Point from) {
    T* nearest = nullptr;
    for (T* object : objects) {
        if (accepts(object) && (!nearest || object->Distance(from) < nearest->Distance(from)))
            nearest = object;
    }
    return nearest;
}

} // namespace GameCore::Common::Game::AI::AITargetPicker
