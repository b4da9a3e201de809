#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

namespace GameCore {

/// Plays the state "Idle" of the animator on its object every now and then, for decorative models.
class RandomIdleAnimation final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    Engine::Routine Animate();
};

} // namespace GameCore
