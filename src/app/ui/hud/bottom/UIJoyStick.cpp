/*
 * Turns a touch into a direction. A press moves the base under the finger, a drag moves the target
 * within a circle around it, and GetTouchPosition reads that offset back as a vector of at most
 * length 1. The target's transform is the only place where the direction is kept, so Reset also
 * sets it to zero.
 */
#include "app/ui/hud/bottom/UIJoyStick.h"

#include "engine/scene/templates/Describe.h"
#include "engine/widgets/input/TouchArea.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIJoyStick::fields = Engine::Describe<UIJoyStick>("UIJoyStick")
    .Requires(Engine::TouchArea::fields)
    .Field("base", &UIJoyStick::base)
    .Field("target", &UIJoyStick::target)
    .Field("ClampRadius", &UIJoyStick::ClampRadius);
// clang-format on

Engine::Vector2 UIJoyStick::GetTouchPosition() const {
    const Engine::Vector3 offset = target->transform().localPosition();
    // ClampRadius comes from the template, and must not be zero.
    return Engine::Vector2{offset.x, offset.y} / ClampRadius;
}

void UIJoyStick::Reset() {
    base->transform().localPosition({});
    target->transform().localPosition({});
}

void UIJoyStick::OnPress(const Engine::PointerEventData& data) { base->transform().position(data.world); }

void UIJoyStick::OnDrag(const Engine::PointerEventData& data) {
    // Measured in the base's own space, which matches the target's local position if the target is
    // a child of the base.
    const Engine::Vector3 touch = base->transform().InverseTransformPoint(data.world);
    Engine::Vector2 offset{touch.x, touch.y};
    // Only the length is cut, the direction stays: with a radius of 50, (60, 80) has the length
    // 100 and becomes (30, 40), which GetTouchPosition returns as (0.6, 0.8).
    if (offset.Length() > ClampRadius) offset = offset.Normalized() * ClampRadius;
    target->transform().localPosition({offset.x, offset.y, 0});
}

} // namespace GameCore::UI
