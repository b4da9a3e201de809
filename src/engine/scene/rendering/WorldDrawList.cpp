/*
 * Turns the scene's components into flat lists for one camera and one frame. `Collect` runs its
 * stages in a fixed order: the frustum comes first because lights, solids and sprites are culled
 * by it, then the lights and the shadow volume, which decide what casts shadows, then the solids.
 * Sprites come last, since they are split by whether a translucent shell hides them. Each stage
 * clears the lists it fills, so nothing is left from the frame before.
 */
#include "engine/scene/rendering/WorldDrawList.h"

#include "engine/core/math/Mathf.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <utility>

namespace Engine {
namespace {

constexpr float FaintestOpacity = 0.004f;
constexpr float LeastOpacityForShadows = 0.5f;
constexpr float LightFadeDistance = 3;

// A spot of 60 degrees stores the cosine of 30, about 0.87. A point light gets -1, the cosine of
// 180 degrees, so its cone takes in every direction, and the zero direction by which `isSpot`
// tells it apart.
LocalLight LocalLightOf(const Light& light) {
    const bool isSpot = light.kind == Light::Kind::Spot;
    return {
        light.transform().position(),
        light.range,
        isSpot ? light.transform().forward() : Vector3{},
        isSpot ? std::cos(Mathf::Radians(light.angle / 2)) : -1,
        light.color,
        light.intensity};
}

SolidInstance InstanceOf(Affine cubeToWorld, const Material& material, float leastGlow) {
    // Every shape is symmetric in x, so this only keeps the faces of a mirrored one pointing outwards.
    if (cubeToWorld.Determinant() < 0) cubeToWorld.x = -cubeToWorld.x;
    // The instance's alpha already includes the fade: a colour alpha of 0.8 and a material alpha
    // of 0.5 give 0.4.
    return {
        cubeToWorld,
        material.color.WithAlpha(material.opacity()),
        material.overlay,
        std::max(material.glow, leastGlow),
        material.grain};
}

} // namespace

void WorldDrawList::Collect(const Camera& camera) {
    view = Frustum::Of(camera);
    // The last atmosphere listed wins. `air` is a copy, so switching the lights off doesn't change
    // the component.
    air = Atmosphere::All().empty() ? Air() : *Atmosphere::All().back();
    CollectLights();
    leastGlow = 0;
    // Must come before the shadow volume and the solids, which read `sun` and `leastGlow`.
    if (camera.shader == SolidShader::Plain) SwitchLightsOff();
    if (sun) shadowVolume = ShadowVolume::Around(view, sun->transform().rotation());
    CollectSolids(camera.cullingMask);
    CollectSprites(camera.cullingMask);
}

void WorldDrawList::CollectLights() {
    sun = nullptr;
    lights.clear();
    for (const Light* const light : Light::All()) {
        // This holds for directional lights too: one with a range of 0 is skipped. Of several that
        // pass, the last becomes the sun.
        if (light->intensity <= 0 || light->range <= 0) continue;
        if (light->kind == Light::Kind::Directional)
            sun = light;
        else if (view.Touches(light->transform().position(), light->range))
            lights.push_back(LocalLightOf(*light));
    }
    if (lights.size() > MaxLights) KeepNearestLights();
    // Comes after the choice by distance, because it breaks that order.
    std::ranges::partition(lights, &LocalLight::isSpot);
}

// A light fades as it comes close to losing its place, so that none pops while the camera moves.
void WorldDrawList::KeepNearestLights() {
    const auto distance = [this](const LocalLight& light) { return light.position.Distance(view.focus); };
    std::ranges::sort(lights, {}, distance);
    // Read before the resize drops it. If it is 20 away from the focus, a light at 18.5 keeps half
    // its intensity and one at 17 or nearer keeps all.
    const float firstDropped = distance(lights[MaxLights]);
    lights.resize(MaxLights);
    for (LocalLight& light : lights)
        light.intensity *= Mathf::Clamp01((firstDropped - distance(light)) / LightFadeDistance);
}

void WorldDrawList::SwitchLightsOff() {
    air.ambientIntensity = 0;
    sun = nullptr;
    lights.clear();
    // `InstanceOf` raises every glow to at least this, so solids show their full colour without
    // any light.
    leastGlow = 1;
}

void WorldDrawList::CollectSolids(LayerMask layers) {
    for (auto& instances : shadowCasters) instances.clear();
    for (auto& instances : opaque) instances.clear();
    translucent.clear();
    for (const Solid* const solid : Solid::All()) {
        if (layers.Contains(solid->layer()) && solid->material.opacity() >= FaintestOpacity) Add(*solid);
    }

    const auto height = [](const SolidInstance& instance) { return instance.cubeToWorld.origin.y; };
    for (auto& instances : opaque) std::ranges::sort(instances, std::greater(), height);
    SortSurfaces();
}

// Shells of equal fade are grouped with the nearest first, and its depth is passed along the
// group, so that the last sort keeps them together. Shells of fade 0.5 at depths 4 and 9 both get
// 4, and a solid at depth 6 is then drawn before both. Solids with a fade of 1 keep their own
// depth.
void WorldDrawList::SortSurfaces() {
    std::ranges::sort(
        translucent, {}, [](const Translucent& solid) { return std::pair(solid.fade, solid.depth); });
    for (std::size_t i = 1; i < translucent.size(); ++i) {
        if (translucent[i].fade < 1 && translucent[i].fade == translucent[i - 1].fade)
            translucent[i].depth = translucent[i - 1].depth;
    }
    std::ranges::sort(translucent, std::greater(), &Translucent::depth);
}

// A solid may be listed twice, as a caster and as a visible surface. One outside the view can
// still cast a shadow into it, so the shadow test comes before the view test.
void WorldDrawList::Add(const Solid& solid) {
    const Affine cube = solid.cubeToWorld();
    // Half the diagonal of the world box gives a sphere that encloses the shape whichever way it
    // is turned.
    const float radius = cube.CubeBounds().size.Length() / 2;
    const float opacity = solid.material.opacity();
    const auto shape = static_cast<std::size_t>(solid.shape);

    const bool castsShadow = sun && solid.shadows != Shadows::Off && opacity >= LeastOpacityForShadows;
    if (castsShadow && shadowVolume.Touches(cube.origin, radius))
        shadowCasters[shape].push_back(InstanceOf(cube, solid.material, leastGlow));

    if (solid.shadows == Shadows::Only || !view.Touches(cube.origin, radius)) return;
    if (opacity > 1 - FaintestOpacity)
        opaque[shape].push_back(InstanceOf(cube, solid.material, leastGlow));
    else
        translucent.push_back(
            {solid.shape,
             InstanceOf(cube, solid.material, leastGlow),
             OrientedBox(cube, solid.transform().rotation()),
             solid.material.isShell ? solid.material.alpha : 1,
             view.DepthOf(cube.origin)});
}

void WorldDrawList::CollectSprites(LayerMask layers) {
    offeredSprites.clear();
    for (const SpriteSource* const source : SpriteSource::All()) {
        if (layers.Contains(source->layer())) source->AppendSprites(offeredSprites);
    }
    veiledSprites.clear();
    sprites.clear();
    for (const WorldSprite& sprite : offeredSprites) {
        // Half the diagonal covers the sprite at any angle, and a negative width doesn't matter to
        // the length.
        if (sprite.color.a >= FaintestOpacity && view.Touches(sprite.position, sprite.size.Length() / 2))
            (IsVeiled(sprite.position) ? veiledSprites : sprites).push_back(Place(sprite));
    }
    const auto depth = [this](const SpriteInstance& sprite) { return view.DepthOf(sprite.center); };
    std::ranges::sort(veiledSprites, std::greater(), depth);
    std::ranges::sort(sprites, std::greater(), depth);
}

// Follows the line from the eye to the sprite's centre and tests it against the boxes of fading
// shells, not their exact shapes. Needs `translucent` to be filled already.
bool WorldDrawList::IsVeiled(Vector3 point) const {
    const Vector3 eye = view.viewToWorld.origin;
    const Vector3 sight = point - eye;
    return std::ranges::any_of(translucent, [&](const Translucent& solid) {
        return solid.fade < 1 && solid.box.Intersect({eye, sight.Normalized()}, sight.Length());
    });
}

// Turns the two axes within the sprite's plane: at 90 degrees the picture's top points to the old
// right and its right side to the old down, which is clockwise.
SpriteInstance WorldDrawList::Place(const WorldSprite& sprite) const {
    const bool facesUp = sprite.facing == WorldSprite::Facing::Up;
    const Vector3 right = facesUp ? Vector3::Right : view.viewToWorld.x;
    const Vector3 up = facesUp ? Vector3::Forward : view.viewToWorld.y;
    const float sine = std::sin(Mathf::Radians(sprite.angle));
    const float cosine = std::cos(Mathf::Radians(sprite.angle));
    return {
        sprite.position,
        (right * cosine - up * sine) * sprite.size.x,
        (right * sine + up * cosine) * sprite.size.y,
        sprite.color,
        static_cast<float>(sprite.picture.index),
        sprite.additive ? 0.f : 1.f};
}

} // namespace Engine
