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
    /// `Disabled` if the component is disabled or isn't interactable. The object then still covers others.
    ButtonState state() const;

    bool interactable = true;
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
    void onEnable() override { ShowState(); }
    void onLateFrame() override;
    void onDisable() override;

    void ShowState();

    ButtonState shownState = ButtonState::Normal;
    float pressure = 0;
    double lastTime = -1; // of a finger's last click, in real time
    bool isPressed = false;
    bool isHovered = false;
};

} // namespace Engine
