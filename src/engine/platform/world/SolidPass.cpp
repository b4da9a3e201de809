/*
 * Renders the world's solids in three steps that share one set of meshes. DrawShadows fills a
 * depth map from the sun's side, DrawOpaque sets all uniforms of the lit program and draws with
 * that map, and DrawTranslucent blends the rest, relying on the uniforms that are still set. The
 * shadow map must therefore be drawn first and the translucent solids last. The caller has to bind
 * the picture's framebuffer and viewport again after the shadows.
 */
#include "engine/platform/world/SolidPass.h"

#include "engine/platform/world/SolidShaders.h"
#include "engine/platform/world/Uniforms.h"
#include "engine/scene/Stage.h"

#include <algorithm>
#include <string>

namespace Engine {
namespace {

// Becomes LIGHTS in the fragment shader. That source begins with a line break, which ends the
// #define put in front of it.
constexpr GLsizei LightCount = WorldDrawList::MaxLights;
/// The surfaces of a night scene are dark; an intensity of 1 should still make a clear pool of light.
constexpr float LocalLightGain = 6;

// Mirrors the shader's arrays. They are uploaded through a pointer to their first float, so the
// members must be packed without gaps.
struct LightUniforms {
    struct Vector4 {
        Vector3 xyz;
        float w = 0;
    };

    Vector4 place[LightCount];
    Vector4 cone[LightCount];
    Vector3 color[LightCount];
};

} // namespace

// The meshes must be in the order of the Shape values, which serve as indices.
SolidPass::SolidPass()
    : meshes{ShapeMesh(Shape::Box), ShapeMesh(Shape::Cylinder), ShapeMesh(Shape::Cone), ShapeMesh(Shape::Sphere), ShapeMesh(Shape::Wedge), ShapeMesh(Shape::Quad)},
      shadowProgram(SolidShaders::ShadowVertex, SolidShaders::ShadowFragment),
      program(SolidShaders::Vertex, "#define LIGHTS " + std::to_string(LightCount) + SolidShaders::Fragment) {
    shadowMap.Bind();
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT16, ShadowVolume::MapSize, ShadowVolume::MapSize);
    // Makes a lookup return the result of a depth comparison, as the shader's sampler2DShadow
    // requires.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glBindFramebuffer(GL_FRAMEBUFFER, shadowTarget);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap, 0);
}

void SolidPass::DrawShadows(const WorldDrawList& world) const {
    glBindFramebuffer(GL_FRAMEBUFFER, shadowTarget);
    glViewport(0, 0, ShadowVolume::MapSize, ShadowVolume::MapSize);
    // Must precede the scissor test, which would keep the clear away from the outermost texels.
    glClear(GL_DEPTH_BUFFER_BIT);
    // The outermost texels stay clear, so that everything beyond the map is lit.
    glEnable(GL_SCISSOR_TEST);
    glScissor(1, 1, ShadowVolume::MapSize - 2, ShadowVolume::MapSize - 2);
    shadowProgram.Use();
    SetProjection(shadowProgram, "worldToShadow", world.shadowVolume);
    DrawByShape(world.shadowCasters);
    glDisable(GL_SCISSOR_TEST);
}

void SolidPass::DrawOpaque(const WorldDrawList& world) const {
    program.Use();
    SetProjection(program, "worldToClip", world.view);
    SetSun(world);
    SetLights(world);
    SetAir(world);
    DrawByShape(world.opaque);
}

void SolidPass::DrawTranslucent(const WorldDrawList& world) const {
    if (world.translucent.empty()) return;
    program.Use();
    glEnable(GL_CULL_FACE);
    glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
    const auto end = world.translucent.end();
    // Handles each run of equal depth as one surface: depths 9, 9, 4 give a pair and then a single
    // solid. The list's order is kept, so equal depths must be adjacent.
    for (auto first = world.translucent.begin(); first != end;) {
        const auto next =
            std::find_if(first, end, [&](const auto& solid) { return solid.depth != first->depth; });
        const std::span surface(first, next);
        const bool isShell = first->fade < 1;
        if (isShell) {
            // First writes only the depth of the shell, so that its nearest parts are known before
            // any colour is blended.
            glColorMask(false, false, false, false);
            DrawEach(surface);
            glColorMask(true, true, true, true);
        }
        // A shell now blends just where its depth equals the stored one, so its hidden parts don't
        // show through. Other surfaces are tested against the depth but leave it unchanged.
        glDepthFunc(isShell ? GL_EQUAL : GL_LESS);
        glDepthMask(isShell);
        DrawEach(surface);
        glDepthFunc(GL_LESS);
        // Depth writes must be on for the next shell's first pass, and for any later clear of the
        // depth.
        glDepthMask(GL_TRUE);
        first = next;
    }
}

void SolidPass::DrawEach(std::span<const WorldDrawList::Translucent> solids) const {
    // One instance per call keeps the order of the list even where shapes alternate.
    for (const auto& solid : solids) meshes[static_cast<std::size_t>(solid.shape)].Draw({&solid.instance, 1});
}

void SolidPass::DrawByShape(const WorldDrawList::ByShape& solids) const {
    // Boxes and quads come last: floors are made of them, and hide nothing.
    for (const Shape shape :
         {Shape::Cone, Shape::Wedge, Shape::Sphere, Shape::Cylinder, Shape::Box, Shape::Quad}) {
        const auto index = static_cast<std::size_t>(shape);
        meshes[index].Draw(solids[index]);
    }
}

void SolidPass::SetSun(const WorldDrawList& world) const {
    const Light* const sun = world.sun;
    program.Set("sunColor", sun ? LinearLight(sun->color, sun->intensity) : Vector3{});
    // Without a sun its colour is black, so any direction of unit length will do.
    program.Set("towardsSun", sun ? -sun->transform().forward() : Vector3::Up);
    SetProjection(program, "worldToShadow", world.shadowVolume);
    program.Set("shadowOffset", 1.8f * world.shadowVolume.texelSize()); // keeps a face from shadowing itself
    program.Set("shadowTexel", 1.f / ShadowVolume::MapSize);
    program.Set("shadowMap", 1);
    // Unit 1 leaves unit 0 to the noise, whose sampler isn't set here and so keeps its default of
    // 0.
    shadowMap.Bind(1);
}

void SolidPass::SetLights(const WorldDrawList& world) const {
    LightUniforms uniforms;
    // The arrays hold LightCount entries, so the list must not be longer.
    for (std::size_t i = 0; i < world.lights.size(); ++i) {
        const LocalLight& light = world.lights[i];
        // An edgeCosine of 0.7 gives 5: the light is 0 at a cosine of 0.7 and full from 0.9. The
        // lower bound avoids a division by zero for an edgeCosine of 1.
        const float sharpness = 1.5f / std::max(1 - light.edgeCosine, 1e-3f); // full in the inner third
        // With the inverse square of the range, the shader can use the squared distance and needs
        // no root.
        uniforms.place[i] = {light.position, 1 / (light.range * light.range)};
        uniforms.cone[i] = {light.direction * sharpness, -light.edgeCosine * sharpness};
        uniforms.color[i] = LinearLight(light.color, light.intensity * LocalLightGain);
    }
    // The shader takes the first spotCount lights as spots, so they must lead the list.
    program.Set("spotCount", static_cast<int>(std::ranges::count_if(world.lights, &LocalLight::isSpot)));
    program.Set("lightCount", static_cast<int>(world.lights.size()));
    glUniform4fv(program.Location("lightPlace"), LightCount, &uniforms.place->xyz.x);
    glUniform4fv(program.Location("lightCone"), LightCount, &uniforms.cone->xyz.x);
    glUniform3fv(program.Location("lightColor"), LightCount, &uniforms.color->x);
}

void SolidPass::SetAir(const WorldDrawList& world) const {
    const Air& air = world.air;
    program.Set("ambient", LinearLight(air.ambient, air.ambientIntensity));
    program.Set("focus", world.view.focus);
    // Stays unconverted, because the shader mixes the fog in after tone mapping; the mist comes
    // before it and needs linear light.
    program.Set("fogColor", Vector3{air.fog.r, air.fog.g, air.fog.b});
    program.Set("fogRange", Vector2{air.fogStart, air.fogEnd});
    program.Set("mistColor", LinearLight(air.fog, 5));
    program.Set("mist", air.mist);
    program.Set("time", static_cast<float>(Stage::Current().clock().gameTime()));
    noise.Bind();
}

} // namespace Engine
