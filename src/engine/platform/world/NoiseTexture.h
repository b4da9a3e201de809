#pragma once

#include "engine/platform/gl/Texture.h"

namespace Engine {

/// Seamless noise: fine blotches in red, and two patterns of wide patches in green and blue.
class NoiseTexture : public Gl::Texture {
public:
    NoiseTexture();
};

} // namespace Engine
