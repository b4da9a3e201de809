#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/Listed.h"

namespace Engine {

/// Directional and spot lights shine along the object's `forward`. Only one directional light is used, and
/// it alone casts shadows. Of the others, those nearest to what the camera looks at are used.
class Light final : public Listed<Light> {
public:
    enum class Kind { Point, Spot, Directional };

    static const FieldTable fields;

    Kind kind = Kind::Point;
    Color color;
    float intensity = 1;
    float range = 8;  ///< where the light has faded to nothing
    float angle = 60; ///< the full width of a spot's cone, in degrees

private:
    bool needsFrames() const override { return false; }
};

} // namespace Engine
