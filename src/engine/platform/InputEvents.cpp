#include "engine/platform/InputEvents.h"

#include "engine/scene/Input.h"

#include <SDL.h>
#include <algorithm>
#include <functional>
#include <map>

namespace Engine {
namespace {

constexpr int MouseFinger = 0;

std::optional<Key> KeyAt(SDL_Scancode place) {
    static const std::map<SDL_Scancode, Key> keys{
        {SDL_SCANCODE_ESCAPE, Key::Back},
        {SDL_SCANCODE_AC_BACK, Key::Back},
        {SDL_SCANCODE_RETURN, Key::Enter},
        {SDL_SCANCODE_KP_ENTER, Key::Enter},
        {SDL_SCANCODE_BACKSPACE, Key::Backspace},
        {SDL_SCANCODE_DELETE, Key::Delete},
        {SDL_SCANCODE_HOME, Key::Home},
        {SDL_SCANCODE_END, Key::End},
        {SDL_SCANCODE_SPACE, Key::Space},
        {SDL_SCANCODE_LEFT, Key::Left},
        {SDL_SCANCODE_RIGHT, Key::Right},
        {SDL_SCANCODE_UP, Key::Up},
        {SDL_SCANCODE_DOWN, Key::Down},
        {SDL_SCANCODE_W, Key::W},
        {SDL_SCANCODE_A, Key::A},
        {SDL_SCANCODE_S, Key::S},
        {SDL_SCANCODE_D, Key::D},
    };
    const auto found = keys.find(place);
    return found == keys.end() ? std::nullopt : std::optional(found->second);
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
        if (event.window.event == SDL_WINDOWEVENT_LEAVE) input.Hover(std::nullopt);
    }
}

void InputEvents::ReportMouse(const SDL_Event& event, Vector2 windowSize) {
    const auto at = [&](const auto& mouse) {
        return ToPixels(
            static_cast<float>(mouse.x) / windowSize.x, static_cast<float>(mouse.y) / windowSize.y);
    };
    if (event.type == SDL_MOUSEMOTION) {
        input.Hover(at(event.motion));
        if (event.motion.state & SDL_BUTTON_LMASK) input.Move(MouseFinger, at(event.motion));
    } else if (event.button.button == SDL_BUTTON_LEFT) {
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
    const std::optional<Key> key = KeyAt(event.key.keysym.scancode);
    if (!key) return;
    if (event.type == SDL_KEYUP)
        input.ReleaseKey(*key);
    else if (!event.key.repeat || Repeats(*key))
        input.PressKey(*key);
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
