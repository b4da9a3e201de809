#include "engine/platform/InputEvents.h"

#include "engine/scene/Input.h"

#include <SDL.h>
#include <algorithm>
#include <functional>
#include <map>

namespace Engine {
namespace {

constexpr int MouseFinger = 0;

/// The letters go by their place on the keyboard, all others by what the player's layout makes of them.
std::optional<Key> KeyOf(SDL_Keysym pressed) {
    static const std::map<SDL_Keycode, Key> keys{
        {SDLK_ESCAPE, Key::Back},
        {SDLK_AC_BACK, Key::Back},
        {SDLK_RETURN, Key::Enter},
        {SDLK_KP_ENTER, Key::Enter},
        {SDLK_BACKSPACE, Key::Backspace},
        {SDLK_DELETE, Key::Delete},
        {SDLK_HOME, Key::Home},
        {SDLK_END, Key::End},
        {SDLK_SPACE, Key::Space},
        {SDLK_LEFT, Key::Left},
        {SDLK_RIGHT, Key::Right},
        {SDLK_UP, Key::Up},
        {SDLK_DOWN, Key::Down},
    };
    static const std::map<SDL_Scancode, Key> letters{
        {SDL_SCANCODE_W, Key::W},
        {SDL_SCANCODE_A, Key::A},
        {SDL_SCANCODE_S, Key::S},
        {SDL_SCANCODE_D, Key::D},
    };
    if (const auto found = keys.find(pressed.sym); found != keys.end()) return found->second;
    const auto found = letters.find(pressed.scancode);
    return found == letters.end() ? std::nullopt : std::optional(found->second);
}

bool Repeats(Key key) {
    return key == Key::Backspace || key == Key::Delete || key == Key::Left || key == Key::Right;
}

} // namespace

void InputEvents::Report(const SDL_Event& event, Vector2 windowSize) {
    switch (event.type) {
    case SDL_MOUSEMOTION:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        return ReportMouse(event, windowSize);
    case SDL_FINGERMOTION:
    case SDL_FINGERDOWN:
    case SDL_FINGERUP:
        return ReportFinger(event);
    case SDL_KEYDOWN:
    case SDL_KEYUP:
        return ReportKey(event);
    case SDL_MOUSEWHEEL:
        return input.Scroll(event.wheel.preciseY);
    case SDL_TEXTINPUT:
        return input.Type(event.text.text);
    case SDL_WINDOWEVENT:
        return ReportWindow(event.window.event);
    }
}

void InputEvents::ReportWindow(std::uint8_t change) {
    if (change == SDL_WINDOWEVENT_LEAVE) input.Hover(std::nullopt);
    // The release may go to another window.
    if (change != SDL_WINDOWEVENT_FOCUS_LOST && change != SDL_WINDOWEVENT_MINIMIZED) return;
    input.CancelTouches();
    if (SDL_GetMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK) canceledMouse = CanceledMouse::Held;
}

void InputEvents::ReportDroppedPress(Vector2 windowSize) {
    if (canceledMouse == CanceledMouse::None) return;
    const bool isHeld = SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK;
    if (!isHeld) canceledMouse = CanceledMouse::Released;
    if (!isHeld || canceledMouse == CanceledMouse::Held || !SDL_GetMouseFocus()) return;

    canceledMouse = CanceledMouse::None;
    int x = 0, y = 0;
    SDL_GetMouseState(&x, &y);
    input.Press(MouseFinger, MouseToPixels(x, y, windowSize));
}

void InputEvents::ReportMouse(const SDL_Event& event, Vector2 windowSize) {
    const auto at = [&](const auto& mouse) { return MouseToPixels(mouse.x, mouse.y, windowSize); };
    if (event.type == SDL_MOUSEMOTION) {
        input.Hover(at(event.motion));
        if (event.motion.state & SDL_BUTTON_LMASK) input.Move(MouseFinger, at(event.motion));
    } else if (event.button.button == SDL_BUTTON_LEFT) {
        canceledMouse = CanceledMouse::None;
        if (event.type == SDL_MOUSEBUTTONDOWN)
            input.Press(MouseFinger, at(event.button));
        else
            input.Release(MouseFinger, at(event.button));
    }
}

void InputEvents::ReportFinger(const SDL_Event& event) {
    if (SDL_GetTouchDeviceType(event.tfinger.touchId) > SDL_TOUCH_DEVICE_DIRECT) return; // a touchpad
    const int finger = NumberOf(event.tfinger.fingerId);
    const Vector2 position = ToPixels(event.tfinger.x, event.tfinger.y);
    if (event.type == SDL_FINGERDOWN) return input.Press(finger, position);
    if (event.type == SDL_FINGERMOTION) return input.Move(finger, position);
    input.Release(finger, position);
    fingerIds[static_cast<std::size_t>(finger)].reset();
}

void InputEvents::ReportKey(const SDL_Event& event) {
    const std::optional<Key> key = KeyOf(event.key.keysym);
    if (!key) return;
    if (event.type == SDL_KEYUP)
        input.ReleaseKey(*key);
    else if (!event.key.repeat || Repeats(*key))
        input.PressKey(*key);
}

Vector2 InputEvents::MouseToPixels(int x, int y, Vector2 windowSize) const {
    return ToPixels(static_cast<float>(x) / windowSize.x, static_cast<float>(y) / windowSize.y);
}

Vector2 InputEvents::ToPixels(float x, float y) const { return Vector2::Scale({x, 1 - y}, input.screenSize); }

int InputEvents::NumberOf(std::int64_t fingerId) {
    auto slot = std::ranges::find(fingerIds, std::optional(fingerId));
    if (slot == fingerIds.end()) slot = std::ranges::find_if(fingerIds, std::logical_not());
    if (slot == fingerIds.end()) slot = fingerIds.emplace(slot);
    *slot = fingerId;
    return static_cast<int>(slot - fingerIds.begin());
}

} // namespace Engine
