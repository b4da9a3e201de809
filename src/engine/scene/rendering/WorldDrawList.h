#pragma once

#include "engine/scene/physics/OrientedBox.h"
#include "engine/scene/rendering/Atmosphere.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/Light.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/rendering/SpriteSource.h"
#include "engine/scene/rendering/ViewVolumes.h"

#include <array>
#include <cstddef>
#include <vector>

namespace Engine {

// The instances consist of floats only, so that a renderer uploads them as they are.

struct SolidInstance {
    Affine cubeToWorld; ///< never mirrors
    Color color;
    Color overlay;
    float glow;
    float grain;
};

struct SpriteInstance {
    Vector3 center;
    Vector3 right; ///< from one side to the other
    Vector3 up;
    Color color;
    float picture;
    float cover; ///< 0 for an additive sprite, else 1
};

struct LocalLight {
    bool isSpot() const { return direction != Vector3{}; }

    Vector3 position;
    float range;
    Vector3 direction; ///< zero for a point light
    float edgeCosine;  ///< of the angle between `direction` and the edge of the cone
    Color color;
    float intensity;
};

/// Everything that a camera shows of the world in one frame. A list that is reused stops allocating.
class WorldDrawList {
public:
    static constexpr std::size_t MaxLights = 10;

    using ByShape = std::array<std::vector<SolidInstance>, ShapeCount>;
    struct Translucent {
        Shape shape;
        SolidInstance instance;
        OrientedBox box;
        float fade;  ///< the alpha of a shell, 1 for any other solid
        float depth; ///< of a shell: that of the nearest one of its surface
    };

    void Collect(const Camera& camera);

    Frustum view;
    Air air;
    const Light* sun = nullptr; ///< the directional light, if any
    ShadowVolume shadowVolume;
    std::vector<LocalLight> lights; ///< the spots first

    ByShape shadowCasters;
    ByShape opaque;                            ///< the highest first, which hide the most from a camera above
    std::vector<Translucent> translucent;      ///< back to front, the shells of a surface together
    std::vector<SpriteInstance> veiledSprites; ///< those behind translucent shells, back to front
    std::vector<SpriteInstance> sprites;       ///< all others, back to front

private:
    void CollectLights();
    void KeepNearestLights();
    void SwitchLightsOff();
    void CollectSolids(LayerMask layers);
    void Add(const Solid& solid);
    void SortSurfaces();
    void CollectSprites(LayerMask layers);
    bool IsVeiled(Vector3 point) const;
    SpriteInstance Place(const WorldSprite& sprite) const;

    float leastGlow = 0; // of every solid
    std::vector<WorldSprite> offeredSprites;
};

} // namespace Engine
