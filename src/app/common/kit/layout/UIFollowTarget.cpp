/*
 * Keeps a widget over an object of the world. Late in each frame the target's position goes
 * through the main camera to the screen, and from there into the space of the widget's parent. The
 * static functions offer the same conversion to others, and give zero when there is no target.
 */
#include "app/common/kit/layout/UIFollowTarget.h"

#include "engine/core/Log.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/UIRoot.h"

#include <cmath>

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIFollowTarget::fields = Engine::Describe<UIFollowTarget>("UIFollowTarget")
    .Field("relativePosition", &UIFollowTarget::relativePosition)
    .Field("offsetPosition", &UIFollowTarget::offsetPosition);
// clang-format on

Engine::Vector3
UIFollowTarget::GetActualPosition(Engine::Vector3 worldPosition, const Engine::Transform& element) {
    const auto camera = Engine::Camera::Main();
    if (!camera) return {};
    const Engine::Vector3 onScreen = camera->WorldToScreenPoint(worldPosition);
    const Engine::Vector3 local = element.parent()->InverseTransformPoint(
        Engine::UIRoot::Current()->ScreenToWorld({onScreen.x, onScreen.y}));
    // Rounded to whole units, and kept in the parent's plane.
    return {std::nearbyint(local.x), std::nearbyint(local.y), 0};
}

Engine::Vector3 UIFollowTarget::GetActualPosition(
    const Engine::Handle<Engine::SceneObject>& target, const Engine::Transform& element) {
    return target ? GetActualPosition(target->transform().position(), element) : Engine::Vector3{};
}

Engine::Vector3 UIFollowTarget::GetActualPosition(const Engine::Handle<Engine::SceneObject>& target) {
    if (!target) return {};
    // This overload asks the UI root and not the main camera, and returns a position on the
    // screen, not a local one.
    const Engine::Vector2 pixel = Engine::UIRoot::Current()->WorldToScreen(target->transform().position());
    return {pixel.x, pixel.y, 0};
}

void UIFollowTarget::SetVisible(bool isVisible) {
    // The children are switched, so the object itself stays active.
    for (const auto& child : object()->children()) child->active(isVisible);
}

void UIFollowTarget::onStart() {
    if (target) return;
    Engine::LogError("Expected to have 'target' set to a valid transform");
    // A target set after this has no effect until the component is enabled again.
    enabled(false);
}

void UIFollowTarget::onLateFrame() {
    if (!target) return;
    // While frozen, the last position in the world is still converted in each frame, so the widget
    // moves when the camera does.
    if (!isFreezed) lastPos = target->transform().position();
    // A match shows the same width of the world on every screen.
    const float worldScale = Engine::UIRoot::Current()->width() / Engine::UIRoot::DesignSize.x;
    // Only relativePosition grows with the root's width: at 1.5 times the design width, 10 becomes
    // 15, while offsetPosition is added as it is.
    transform().localPosition(
        GetActualPosition(lastPos, transform()) + relativePosition * worldScale + offsetPosition);
}

} // namespace GameCore::UI
