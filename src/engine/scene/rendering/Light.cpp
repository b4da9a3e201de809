/*
 * Maps the names used in templates to the members of a light, and the three words for its kind to
 * the enum's values.
 */
#include "engine/scene/rendering/Light.h"

#include "engine/scene/templates/Describe.h"

namespace Engine {

const FieldTable Light::fields =
    Describe<Light>("Light")
        .Field(
            "kind",
            &Light::kind,
            {{"point", Kind::Point}, {"spot", Kind::Spot}, {"directional", Kind::Directional}})
        .Field("color", &Light::color)
        .Field("intensity", &Light::intensity)
        .Field("range", &Light::range)
        .Field("angle", &Light::angle);

} // namespace Engine
