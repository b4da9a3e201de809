#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace GameCore {

/// Sorts a map's geometry into physics layers and tags, and generates its colliders. A hand-written scene is
/// never saved, so this runs whenever the scene is loaded. Any group may be missing.
class PrepareLevel final : public Engine::Component {
public:
    using Group = Engine::Handle<Engine::SceneObject>;

    static const Engine::FieldTable fields;

    void Prepare() const;

private:
    void onCreate() override { Prepare(); }
    void PrepareCollision() const;
    void PrepareShadows() const;

    Group Decors, Floor, FloorTransparent, Walls, WallsTransparent, Roofs, Obstacles;
    std::vector<Group> NoShadows, Disabled;
    Group ShadowCasters;
    Group SoundMap; ///< hidden boxes whose colours encode the surface under a step
};

} // namespace GameCore
