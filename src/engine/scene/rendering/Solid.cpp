/*
 * Describes solids to the templates. Each shape becomes a type of its own, whose table adds
 * nothing but a name to the fields shared by all solids.
 */
#include "engine/scene/rendering/Solid.h"

#include "engine/scene/templates/Describe.h"

namespace Engine {
namespace {

// Fixes the shape in the type, so that a solid can be made without arguments.
template <Shape Form>
class SolidOf final : public Solid {
public:
    SolidOf() : Solid(Form) {}
};

template <Shape Form>
FieldTable DescribeShape(const char* name) {
    return Describe<SolidOf<Form>>(name).Extends(Solid::fields);
}

const FieldTable shapeTables[] = {
    DescribeShape<Shape::Box>("Box"),
    DescribeShape<Shape::Cylinder>("Cylinder"),
    DescribeShape<Shape::Cone>("Cone"),
    DescribeShape<Shape::Sphere>("Sphere"),
    DescribeShape<Shape::Wedge>("Wedge"),
    DescribeShape<Shape::Quad>("Quad"),
};

} // namespace

// Colour, glow and grain lie inside the material, so setters reach them. Its alpha, overlay and
// shell flag have no field here.
const FieldTable Solid::fields =
    Describe<Solid>("Solid")
        .Field("size", &Solid::size)
        .Field("center", &Solid::center)
        .Field(
            "shadows", &Solid::shadows, {{"on", Shadows::On}, {"off", Shadows::Off}, {"only", Shadows::Only}})
        .Field<Color>("color", [](Solid& solid, Color v) { solid.material.color = v; })
        .Field<float>("glow", [](Solid& solid, float v) { solid.material.glow = v; })
        .Field<float>("grain", [](Solid& solid, float v) { solid.material.grain = v; });

} // namespace Engine
