#include "engine/widgets/Button.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Widget.h"
#include "engine/widgets/input/TouchArea.h"

#include <algorithm>
#include <utility>

namespace Engine {
namespace {

constexpr double ClickFilterSeconds = 0.05;
constexpr float PressSeconds = 0.08f;
constexpr float ReleaseSeconds = 0.14f;

} // namespace

// clang-format off
const FieldTable Button::fields = Describe<Button>("Button")
    .Field("interactable", &Button::interactable)
    .Field("pause", &Button::pause)
    .Field<Color>("hoverTint", [](Button& button, Color v) { button.hoverLook.tint = v; })
    .Field<Color>("pressedTint", [](Button& button, Color v) { button.pressedLook.tint = v; })
    .Field<Color>("disabledTint", [](Button& button, Color v) { button.disabledLook.tint = v; })
    .Field<Gradient>("disabledFace", [](Button& button, Gradient v) { button.disabledLook.face = v; })
    .Field<Stroke>("disabledBorder", [](Button& button, Stroke v) { button.disabledLook.border = v; })
    .Field<Color>("disabledInk", [](Button& button, Color v) { button.disabledLook.ink = v; });
// clang-format on

void Button::Click() {
    if (works() && interactable) onClick.Raise();
}

void Button::IgnoreTaps(double seconds) { ignoredUntil = clock().realTime() + seconds; }

ButtonState Button::state() const {
    if (!enabled() || !interactable) return ButtonState::Disabled;
    if (isPressed) return ButtonState::Pressed;
    return isHovered ? ButtonState::Hover : ButtonState::Normal;
}

void Button::OnPress(const PointerEventData&) {
    isPressed = true;
    pressedAt = clock().realTime();
    if (interactable) onPress.Raise();
}

void Button::OnClick(const PointerEventData&) {
    const double now = clock().realTime();
    if (!interactable || pressedAt < ignoredUntil || now - clickedAt < ClickFilterSeconds) return;
    const double rest = pressedAt - std::max(shownAt, std::exchange(clickedAt, now));
    if (pause == 0 || static_cast<float>(rest) >= pause) Click();
}

void Button::onCreate() {
    TouchArea::Require(*object());
    ShowState();
}

void Button::onEnable() {
    shownAt = clock().realTime();
    ShowState();
}

void Button::onLateFrame() {
    const bool sinks = state() == ButtonState::Pressed;
    if (state() == shownState && pressure == static_cast<float>(sinks)) return;
    const float step = clock().realFrameTime() / (sinks ? PressSeconds : ReleaseSeconds);
    pressure = Mathf::MoveTowards(pressure, sinks, step);
    ShowState();
}

void Button::onDisable() {
    isPressed = isHovered = false;
    pressure = 0;
    ShowState();
}

void Button::ShowState() {
    shownState = state();
    const auto widget = object()->Get<Widget>();
    if (!widget) return;
    const Look looks[] = {{}, hoverLook, pressedLook, disabledLook};
    widget->look = looks[static_cast<int>(shownState)];
    widget->look.pressure = pressure * (2 - pressure);
}

} // namespace Engine
