#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Geometry.h"

namespace Engine {

/// The box collider of a widget: while it is enabled, the object is hit there and covers what lies below.
class TouchArea final : public Component {
public:
    static const FieldTable fields;

    /// Gives the object an area, unless it has one. Controls call this when they are created.
    static void Require(SceneObject& object);

    /// In the object's own space.
    Rect rect() const;

    float atLeast = 0; ///< the least width and height, for a widget too small for a finger
    /// If positive, WASD and the arrow keys act as a finger that presses the centre and drags this distance,
    /// unless the area is covered.
    float keyReach = 0;

private:
    bool needsFrames() const override { return false; }
};

} // namespace Engine
