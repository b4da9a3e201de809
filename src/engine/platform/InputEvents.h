#pragma once

#include "engine/core/math/Vector2.h"

#include <cstdint>
#include <optional>
#include <vector>

union SDL_Event;

namespace Engine {

class Input;

/// Reports SDL's mouse, touch, key and text events to an Input.
class InputEvents {
public:
    explicit InputEvents(Input& target) : input(target) {}

    /// `windowSize` is in the units of the mouse, which aren't pixels on a high-DPI screen.
    void Report(const SDL_Event& event, Vector2 windowSize);

private:
    void ReportMouse(const SDL_Event& event, Vector2 windowSize);
    void ReportFinger(const SDL_Event& event);
    void ReportKey(const SDL_Event& event);
    /// From shares of the window, counted from the top left.
    Vector2 ToPixels(float x, float y) const;
    /// Gives a new finger the lowest free number.
    int NumberOf(std::int64_t fingerId);

    Input& input;
    std::vector<std::optional<std::int64_t>> fingerIds;
};

} // namespace Engine
