#pragma once

#include "engine/core/math/Vector2.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/input/PointerListener.h"

namespace GameCore::UI {

/// A floating stick: a press anywhere in its object's area moves the base there, and a drag moves the thumb.
/// With a `scrollWheelFactor` the mouse wheel moves the thumb too, which has no effect.
class UIJoyStick final : public Engine::Component, public Engine::PointerListener {
public:
    static const Engine::FieldTable fields;

    /// The thumb's offset as a vector in the unit disc; zero while the stick isn't pressed.
    Engine::Vector2 GetTouchPosition() const { return output; }
    /// Centres the thumb, and returns the base to its rest position.
    void Reset();

    void OnPress(const Engine::PointerEventData& data) override;
    void OnDrag(const Engine::PointerEventData& data) override;
    void OnRelease(const Engine::PointerEventData&) override { Reset(); }
    void OnScroll(float notches) override;
    bool takesDrags() const override { return true; }
    bool takesScrolling() const override { return true; }

private:
    void onLateFrame() override;
    void onDisable() override { Reset(); }

    Engine::Handle<Engine::SceneObject> base;   // rests at the centre of the area
    Engine::Handle<Engine::SceneObject> target; // the thumb, a child of the base
    float ClampRadius = 100;
    float scrollWheelFactor = 0;

    Engine::Vector2 output;
    bool isPressed = false;
    float scroll = 0;
    Engine::Vector3 momentum; // in the world
};

} // namespace GameCore::UI
