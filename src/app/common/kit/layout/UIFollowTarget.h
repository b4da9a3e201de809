#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// Keeps its object over a world object, as the main camera sees it. The object must be free of anchors and
/// layouts. Starting without a target is an error.
class UIFollowTarget final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// The local position, in whole units, at which the element lies over a point of the world. Zero while
    /// there is no camera.
    static Engine::Vector3 GetActualPosition(Engine::Vector3 worldPosition, const Engine::Transform& element);

    /// The same over an object, or zero if that is missing.
    static Engine::Vector3
    GetActualPosition(const Engine::Handle<Engine::SceneObject>& target, const Engine::Transform& element);
    /// Where an object of the user interface is on the screen, in pixels.
    static Engine::Vector3 GetActualPosition(const Engine::Handle<Engine::SceneObject>& target);

    /// Shows or hides all children.
    void SetVisible(bool isVisible);

    Engine::Handle<Engine::SceneObject> target;
    /// A constant offset. It grows with the world, which is larger on screens wider than 16:9.
    Engine::Vector3 relativePosition;
    Engine::Vector3 offsetPosition; ///< a second one, which the owner changes
    bool isFreezed = false;         ///< stays over the target's last position

private:
    void onStart() override;
    void onLateFrame() override;

    Engine::Vector3 lastPos;
};

} // namespace GameCore::UI
