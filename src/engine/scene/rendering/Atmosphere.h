#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/Listed.h"

namespace Engine {

struct Air {
    Color ambient = Color::Rgb(0x808080); ///< the light from the sky
    float ambientIntensity = 1;
    Color fog = Color::Black; ///< also the background
    /// The fog thickens between these distances from the spot that the camera looks at. From the camera
    /// itself, with its narrow view, everything is about equally far.
    float fogStart = 1000;
    float fogEnd = 2000;
    float mist = 0; ///< from 0 to 1: pale patches that drift over the ground
};

/// The ambient light and fog of a scene. One is used at a time.
class Atmosphere final : public Listed<Atmosphere>, public Air {
public:
    static const FieldTable fields;
};

} // namespace Engine
