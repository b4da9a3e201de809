#pragma once

#include "engine/scene/SceneObject.h"

namespace GameCore {

/// Marks a map scene as loaded and running.
class GameSceneInitializator final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// True from the first frame of a map scene until it is unloaded.
    static bool Ready() { return bool(started); }

private:
    void onStart() override { started = this; }

    static inline Engine::Handle<GameSceneInitializator> started;
};

} // namespace GameCore
