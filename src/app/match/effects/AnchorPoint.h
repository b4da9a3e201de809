#pragma once

#include "engine/scene/SceneObject.h"
#include "tools/geometry/Point.h"

namespace GameCore {

/// Marks a spot from which players work on the map object above it.
class AnchorPoint final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// On the map.
    Tools::Point position() const;

private:
    bool needsFrames() const override { return false; }
};

} // namespace GameCore
