#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore::UI {

/// Places an arrow on an ellipse around its parent, which is wider on wide screens, pointing outwards.
class ArrowAngleDistancer final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// In degrees, anticlockwise from the right.
    void SetAngle(float angle);

private:
    bool needsFrames() const override { return false; }

    float arrowVerticalDistance = 0;
};

} // namespace GameCore::UI
