#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/scene/templates/Template.h"

namespace GameCore {

class Steps;

/// What the views of a match need from its map. It is part of `match/Rig`.
class LevelBehaviour final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    Engine::Handle<Steps> steps;
    Engine::Template drop;     ///< the view of an item that lies on the map
    float doorOpenTime = 0.4f; ///< seconds

private:
    bool needsFrames() const override { return false; }
};

} // namespace GameCore
