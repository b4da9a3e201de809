#pragma once

#include "engine/platform/gl/Program.h"
#include "engine/platform/world/NoiseTexture.h"
#include "engine/platform/world/ShapeMesh.h"

#include <array>
#include <span>

namespace Engine {

/// Draws the solids: first into the shadow map, then lit into the picture.
class SolidPass {
public:
    SolidPass();

    /// Binds a framebuffer and viewport of its own.
    void DrawShadows(const WorldDrawList& world) const;
    void DrawOpaque(const WorldDrawList& world) const;
    /// Of shells that fade together, blends only what is nearest. Uses the light that `DrawOpaque` has set.
    void DrawTranslucent(const WorldDrawList& world) const;

private:
    void DrawByShape(const WorldDrawList::ByShape& solids) const;
    void DrawEach(std::span<const WorldDrawList::Translucent> solids) const;
    void SetSun(const WorldDrawList& world) const;
    void SetLights(const WorldDrawList& world) const;
    void SetAir(const WorldDrawList& world) const;

    std::array<ShapeMesh, ShapeCount> meshes;
    Gl::Program shadowProgram;
    Gl::Program program;
    Gl::Texture shadowMap;
    Gl::Framebuffer shadowTarget;
    NoiseTexture noise;
};

} // namespace Engine
