#pragma once

#include <vector>

namespace Engine {

/// A smooth function of time through keys. Its values may leave the range of the keys: that is how an easing
/// overshoots. Before the first key and after the last it keeps their values.
class Curve {
public:
    struct Key {
        float time = 0;
        float value = 0;
        float slope = 0;
    };

    /// The straight line from (0, 0) to (1, 1).
    Curve() : Curve(Easing(1, 1)) {}
    /// Throws unless there is a key and the times ascend.
    explicit Curve(std::vector<Key> ascending);

    // Cubic easings from (0, 0) to (1, 1).
    static Curve EaseIn() { return Easing(0, 3); }
    static Curve EaseOut() { return Easing(3, 0); }
    static Curve EaseInOut() { return Easing(0, 0); }
    static Curve EaseOutBack() { return Easing(4.7f, 0); } ///< overshoots by a tenth

    float Evaluate(float time) const;

private:
    static Curve Easing(float startSlope, float endSlope) {
        return Curve({{0, 0, startSlope}, {1, 1, endSlope}});
    }

    std::vector<Key> keys;
};

} // namespace Engine
