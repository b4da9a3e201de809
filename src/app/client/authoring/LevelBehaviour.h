#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/scene/templates/Template.h"

namespace GameCore {

class Steps;

/// The settings of a map scene that the match reads.
class LevelBehaviour final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    Engine::Handle<Engine::SceneObject> FollowPlayer;
    Engine::Handle<Steps> steps;
    Engine::Template drop;     ///< the view of a dropped item
    float doorOpenTime = 0.4f; ///< seconds
};

} // namespace GameCore
