#pragma once

#include "engine/core/math/Color.h"
#include "engine/scene/Listed.h"

namespace Engine {

/// Each fills the cube of size 1 about the origin. Cylinders and cones stand upright, a wedge is a ramp that
/// rises towards +z, and a quad lies flat and faces up.
enum class Shape { Box, Cylinder, Cone, Sphere, Wedge, Quad };
constexpr int ShapeCount = 6;

enum class Shadows { On, Off, Only };

/// Every solid owns its material. Solids share a look by a style of the theme, or by copying it.
struct Material {
    Color color;
    float alpha = 1;              ///< multiplies the colour's alpha; for fading
    float glow = 0;               ///< the light that the surface gives off itself; 1 shows its full colour
    float grain = 0;              ///< from 0 to 1: how blotchy the surface is, like earth or concrete
    Color overlay = Color::Clear; ///< laid over the lit surface by its alpha

    /// While they fade, shells of the same alpha look like one surface: what lies behind the nearest isn't
    /// added.
    bool isShell = false;

    float opacity() const { return color.a * alpha; }
};

/// A flat-shaded shape, drawn while the component works. In templates it is named by its shape: `<Box>`.
class Solid : public Listed<Solid> {
public:
    static const FieldTable fields;

    explicit Solid(Shape form) : shape(form) {}

    /// Maps the shape's cube of size 1 into the world.
    Affine cubeToWorld() const {
        const Affine& world = transform().localToWorld();
        return {world.x * size.x, world.y * size.y, world.z * size.z, world.MapPoint(center)};
    }
    Bounds bounds() const { return cubeToWorld().CubeBounds(); }

    Shape shape;
    /// Unlike the object's scale and position, these two leave the children alone.
    Vector3 size = Vector3::One;
    Vector3 center;
    Material material;
    Shadows shadows = Shadows::On;

private:
    bool needsFrames() const override { return false; }
};

} // namespace Engine
