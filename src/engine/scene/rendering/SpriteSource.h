#pragma once

#include "engine/core/math/Color.h"
#include "engine/core/math/Vector2.h"
#include "engine/scene/Listed.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// A small SVG resource for sprites in the world, which is drawn from 128 by 128 pixels.
struct SpritePicture {
    /// Throws a std::runtime_error if there is no such file.
    static SpritePicture Load(std::string_view path);
    /// The SVG texts of all pictures loaded so far, by `index`.
    static const std::vector<std::string>& Loaded();

    bool operator==(const SpritePicture&) const = default;

    int index = 0; ///< 0 is a soft round spot
};

/// A field holds the picture's path.
void ParseField(std::string_view text, SpritePicture& value);

/// An unlit picture in the world, for one frame.
struct WorldSprite {
    enum class Facing { Camera, Up };

    Vector3 position;
    Vector2 size{1, 1}; ///< a negative width mirrors the picture
    float angle = 0;    ///< clockwise in degrees; at 0 the top of a sprite that faces up points to +z
    Color color{};
    SpritePicture picture{};
    Facing facing = Facing::Camera;
    bool additive = false; ///< adds its light, like fire, and covers nothing
};

/// A component that shows sprites, such as a particle system. It is queried only in frames that are drawn.
class SpriteSource : public Listed<SpriteSource> {
public:
    virtual void AppendSprites(std::vector<WorldSprite>& sprites) const = 0;
};

} // namespace Engine
