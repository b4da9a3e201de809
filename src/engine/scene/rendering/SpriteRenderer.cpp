/*
 * Describes the sprite's fields and turns the object's transform into one sprite for the frame.
 */
#include "engine/scene/rendering/SpriteRenderer.h"

#include "engine/core/math/Mathf.h"
#include "engine/scene/templates/Describe.h"

#include <cmath>

namespace Engine {

const FieldTable SpriteRenderer::fields =
    Describe<SpriteRenderer>("SpriteRenderer")
        .Field("picture", &SpriteRenderer::picture)
        .Field("color", &SpriteRenderer::color)
        .Field("size", &SpriteRenderer::size)
        .Field(
            "facing",
            &SpriteRenderer::facing,
            {{"camera", WorldSprite::Facing::Camera}, {"up", WorldSprite::Facing::Up}})
        .Field("additive", &SpriteRenderer::additive);

void SpriteRenderer::AppendSprites(std::vector<WorldSprite>& sprites) const {
    const Affine& world = transform().localToWorld();
    // The x axis alone gives the scale: an object scaled by 2 along x doubles both width and
    // height.
    const Vector2 scaled = Vector2{flipX ? -size.x : size.x, size.y} * world.x.Length();
    // Yaw from the forward axis: one that points to +x gives 90 degrees. Sprites facing the camera
    // stay upright.
    const float angle =
        facing == WorldSprite::Facing::Up ? Mathf::Degrees(std::atan2(world.z.x, world.z.z)) : 0;
    sprites.push_back({world.origin, scaled, angle, color, picture, facing, additive});
}

} // namespace Engine
