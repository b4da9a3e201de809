#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore {

/// Destroys its object some time after it has started.
class TimerDelite final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    float timeToDestroy = 1; ///< seconds

private:
    void onStart() override { object()->DestroyAfter(timeToDestroy); }
};

} // namespace GameCore
