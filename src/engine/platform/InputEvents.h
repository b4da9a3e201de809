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

    /// `windowSize` is in the units of the mouse.
    void Report(const SDL_Event& event, Vector2 windowSize);
    /// For every frame, after its events. X11 doesn't report that the mouse is released while the window is
    /// minimised, and SDL then drops the next press: this reports it.
    void ReportDroppedPress(Vector2 windowSize);

private:
    void ReportMouse(const SDL_Event& event, Vector2 windowSize);
    void ReportFinger(const SDL_Event& event);
    void ReportKey(const SDL_Event& event);
    /// `change` is an SDL_WindowEventID.
    void ReportWindow(std::uint8_t change);
    /// From the units of the mouse.
    Vector2 MouseToPixels(int x, int y, Vector2 windowSize) const;
    /// From shares of the window, counted from the top left.
    Vector2 ToPixels(float x, float y) const;
    /// Gives a new finger the lowest free number.
    int NumberOf(std::int64_t fingerId);

    Input& input;
    /// Since the touches were cancelled, until SDL reports the mouse's button again.
    enum class CanceledMouse { None, Held, Released } canceledMouse = CanceledMouse::None;
    std::vector<std::optional<std::int64_t>> fingerIds;
};

} // namespace Engine
