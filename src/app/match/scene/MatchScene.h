#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

#include <memory>

namespace Engine {
class SceneOperation;
}

namespace GameCore {

/// Loads the map of a match beside the main scene, and unloads it. `MultiplayerCarrier` has it beside itself.
class MatchScene final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Shows the loading screen, loads the scene of `StateMachine::currentMap`, and then reports the player
    /// as ready. Only plays its sound while a map is loaded.
    static void InitGame();
    /// Unloads the map, also one that is still loading.
    static void DestroyGame();

private:
    Engine::Routine LoadGameScene();

    int loadedMap = 0; // 0 while none is loaded or loading
    std::shared_ptr<Engine::RunningRoutine> loadRoutine;
    std::shared_ptr<Engine::SceneOperation> loading;
};

} // namespace GameCore
