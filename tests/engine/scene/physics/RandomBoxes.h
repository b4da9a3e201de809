/*
 * Builds a repeatable random scene of boxes and offers a slow reference for ray casts. The boxes
 * are created on the current stage, which has to exist before the constructor runs and keeps them
 * after this object is gone.
 */
#pragma once

#include "engine/core/Random.h"
#include "engine/scene/Stage.h"
#include "engine/scene/physics/BoxShape.h"
#include "engine/scene/physics/Physics.h"

namespace Engine {

/// Turned boxes on four layers, scattered over a square, and the plain way to cast a ray at them.
class RandomBoxes {
public:
    RandomBoxes(int count, float squareSide) : side(squareSide) {
        for (int i = 0; i < count; ++i) {
            const auto object = Stage::Current().root()->Create("box");
            object->layer(i % 4);
            Scatter(object->transform());
            boxes.push_back(object->Add<BoxShape>().get());
        }
    }

    void Scatter(Transform& transform) {
        transform.position(Point());
        transform.eulerAngles({Between(-10, 10), Between(0, 360), 0});
        transform.localScale({Between(0.2f, 5), Between(1, 3), Between(0.2f, 1)});
    }

    // Both ends lie in the volume where the boxes are scattered, and the direction has unit
    // length, so distances along the ray are in world units.
    Ray NextRay() {
        const Vector3 from = Point();
        return {from, (Point() - from).Normalized()};
    }

    std::optional<float> BruteForce(const Ray& ray, float maxDistance, LayerMask layers) const {
        std::optional<float> nearest;
        for (const BoxShape* const box : boxes) {
            if (!layers.Contains(box->layer())) continue;
            // The nearest distance so far becomes the limit for the next box. With entries at 9, 4
            // and 6 and a limit of 12, the limit shrinks to 9 and then 4, and the 6 is ignored.
            if (const auto entry = box->Intersect(ray, nearest.value_or(maxDistance), 0))
                nearest = entry->distance;
        }
        return nearest;
    }

    std::vector<BoxShape*> boxes;

private:
    float Between(float least, float most) {
        return least + (most - least) * static_cast<float>(random.NextDouble());
    }
    Vector3 Point() { return {Between(-side, side) / 2, Between(0, 2), Between(-side, side) / 2}; }

    const float side;
    // The fixed seed gives the same boxes and rays in each run, as long as the order of the draws
    // is unchanged.
    Random random{7};
};

} // namespace Engine
