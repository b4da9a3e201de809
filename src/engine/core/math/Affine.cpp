/*
 * Composes a map from position, rotation and scale, and inverts one by way of cross products.
 */
#include "engine/core/math/Affine.h"

namespace Engine {

Affine Affine::Of(Vector3 position, Quaternion rotation, Vector3 scale) {
    return {
        rotation * Vector3{scale.x, 0, 0},
        rotation * Vector3{0, scale.y, 0},
        rotation * Vector3{0, 0, scale.z},
        position};
}

Affine Affine::Inverse() const {
    const float determinant = Determinant();
    const float factor = determinant == 0 ? 0 : 1 / determinant;
    // These are the rows of the inverse, so the next lines transpose them into images of the axes.
    const Vector3 a = Vector3::Cross(y, z) * factor;
    const Vector3 b = Vector3::Cross(z, x) * factor;
    const Vector3 c = Vector3::Cross(x, y) * factor;
    Affine inverse{{a.x, b.x, c.x}, {a.y, b.y, c.y}, {a.z, b.z, c.z}};
    inverse.origin = -inverse.MapVector(origin);
    return inverse;
}

} // namespace Engine
