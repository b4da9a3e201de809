/*
 * Turns presses and drags in an area into a direction for GetTouchPosition. A press moves the base
 * under the finger, each drag then sets the thumb and the output relative to that base, and Reset
 * undoes both. The wheel follows its own path: OnScroll gathers speed, and onLateFrame turns it
 * into a gliding thumb while leaving the output alone.
 */
#include "app/match/hud/bottom/UIJoyStick.h"

#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/input/TouchArea.h"

#include <cmath>

namespace GameCore::UI {
namespace {

constexpr float ScrollAcceleration = 0.05f; // in each frame
constexpr float ScrollFriction = 20;        // per second
constexpr float MomentumFriction = 9;       // per second
constexpr float LeastMomentum = 0.0001f;

} // namespace

// clang-format off
const Engine::FieldTable UIJoyStick::fields = Engine::Describe<UIJoyStick>("UIJoyStick")
    .Requires(Engine::TouchArea::fields)
    .Field("base", &UIJoyStick::base)
    .Field("target", &UIJoyStick::target)
    .Field("ClampRadius", &UIJoyStick::ClampRadius)
    .Field("scrollWheelFactor", &UIJoyStick::scrollWheelFactor);
// clang-format on

void UIJoyStick::Reset() {
    output = {};
    isPressed = false;
    base->transform().localPosition({});
    target->transform().localPosition({});
}

void UIJoyStick::OnPress(const Engine::PointerEventData& data) {
    isPressed = true;
    // Stops a glide, which would otherwise go on from the old momentum after the release.
    scroll = 0;
    momentum = {};
    base->transform().position(data.world);
}

void UIJoyStick::OnDrag(const Engine::PointerEventData& data) {
    const Engine::Vector3 touch = base->transform().InverseTransformPoint(data.world);
    Engine::Vector2 offset{touch.x, touch.y};
    // With a radius of 100, a touch at (300, 400) has length 500, so the thumb stops at (60, 80)
    // and the output is (0.6, 0.8).
    if (offset.Length() > ClampRadius) offset = offset.Normalized() * ClampRadius;
    target->transform().localPosition({offset.x, offset.y, 0});
    output = offset / ClampRadius;
}

void UIJoyStick::OnScroll(float notches) {
    const float turned = notches * scrollWheelFactor;
    // Turning the wheel the other way drops the old speed instead of first working it off.
    const bool turnsOn = (turned < 0) == (scroll < 0);
    scroll = turnsOn ? scroll + turned : turned;
}

void UIJoyStick::onLateFrame() {
    if (isPressed) return;
    momentum -= Engine::Vector3::One * (scroll * ScrollAcceleration);
    if (momentum.Length() < LeastMomentum) {
        scroll = 0;
        return;
    }
    const float seconds = clock().realFrameTime();
    scroll *= std::exp(-ScrollFriction * seconds);
    // The thumb moves by just what the momentum loses, about 14% in a frame of 1/60 s, so the
    // exponential gives the same glide at other frame rates.
    const Engine::Vector3 moved = momentum * (1 - std::exp(-MomentumFriction * seconds));
    momentum -= moved;
    target->transform().position(target->transform().position() + moved);
}

} // namespace GameCore::UI
