#pragma once

#include "engine/widgets/Handlers.h"
#include "engine/widgets/drawing/RoundedShape.h"
#include "engine/widgets/input/PointerListener.h"

namespace Engine {

enum class ButtonState { Normal, Hover, Pressed, Disabled };

/// Makes its object clickable, and gives the widget on it the look of its state.
class Button final : public Component, public PointerListener {
public:
    static const FieldTable fields;

    /// Nothing happens unless the button works and is interactable.
    void Click();
    /// Taps that begin within so many seconds from now don't count.
    void IgnoreTaps(double seconds);
    /// `Disabled` if the component is disabled or isn't interactable. The object then still covers others.
    ButtonState state() const;

    bool interactable = true;
    /// For a button that spends something. A tap only counts if it begins at least so many seconds after the
    /// button has appeared, and after the last tap on it, even one that didn't count: a quick tap may be
    /// meant for what was there before.
    float pause = 0;
    Handlers<> onPress;
    /// Fingers that are lifted at almost the same time count as one click.
    Handlers<> onClick;

    Look hoverLook{.tint = {1.12f, 1.12f, 1.12f, 1}};
    Look pressedLook;
    Look disabledLook;

    void OnPress(const PointerEventData&) override;
    void OnRelease(const PointerEventData&) override { isPressed = false; }
    void OnClick(const PointerEventData&) override;
    void OnHover(bool isOver) override { isHovered = isOver; }

private:
    void onCreate() override;
    void onEnable() override;
    void onLateFrame() override;
    void onDisable() override;

    void ShowState();

    ButtonState shownState = ButtonState::Normal;
    float pressure = 0;
    // In real time:
    double shownAt = 0;
    double pressedAt = 0;
    double clickedAt = -1; // by a finger
    double ignoredUntil = 0;
    bool isPressed = false;
    bool isHovered = false;
};

} // namespace Engine
