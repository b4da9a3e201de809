#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

#include <string>

namespace GameCore {

/// The first scene's driver: it chooses the backend's domain, replaces its scene with the main one, and hides
/// the loading screen once the game is loaded.
class Preloader final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    Engine::Routine Load();
    Engine::Routine LoadMainScene();
    void LeaveStartUpScene();

    std::string mainSceneName;
    Engine::Handle<Engine::SceneObject> audio;
    Engine::Handle<Engine::SceneObject> hideOnStartup; ///< the loading screen
};

} // namespace GameCore
