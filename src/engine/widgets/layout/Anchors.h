#pragma once

#include "engine/scene/SceneObject.h"

#include <optional>

namespace Engine {

/// Holds one side of a widget to a line of another object.
struct Anchor {
    float relative = 0; ///< across the target: 0 is its left or bottom side, 1 its right or top side
    float absolute = 0; ///< units further to the right, or up
    /// The enclosing widget if missing. An object without a widget counts as a point.
    Handle<SceneObject> target{};
};

/// Two opposite anchors set a widget's size and position; a single one only moves it.
struct Anchors {
    /// Covers the target, or the enclosing widget, less `inset` on every side.
    static Anchors Covering(const Handle<SceneObject>& target = {}, float inset = 0) {
        return {
            Anchor{0, inset, target},
            Anchor{1, -inset, target},
            Anchor{0, inset, target},
            Anchor{1, -inset, target}};
    }

    bool any() const { return left || right || bottom || top; }

    std::optional<Anchor> left;
    std::optional<Anchor> right;
    std::optional<Anchor> bottom;
    std::optional<Anchor> top;
};

} // namespace Engine
