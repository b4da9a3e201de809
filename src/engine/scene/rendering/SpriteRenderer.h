#pragma once

#include "engine/scene/rendering/SpriteSource.h"

namespace Engine {

/// One sprite at its object, such as a footprint or the halo of a lamp. It grows with the object's scale, and
/// one that faces up turns with the object's yaw.
class SpriteRenderer final : public SpriteSource {
public:
    static const FieldTable fields;

    void AppendSprites(std::vector<WorldSprite>& sprites) const override;

    SpritePicture picture;
    Color color;
    Vector2 size{1, 1};
    WorldSprite::Facing facing = WorldSprite::Facing::Camera;
    bool additive = false;
    bool flipX = false;

private:
    bool needsFrames() const override { return false; }
};

} // namespace Engine
