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

    /// Lets the loading screen close, as soon as there is a profile.
    static void FinishLoadingAnim() { finished = true; }
    /// Ends once the store has sent its products, and logs how long that took.
    static Engine::Routine WaitLoadProducts();

private:
    void onStart() override;
    Engine::Routine Load();
    Engine::Routine LoadMainScene();
    void LeaveStartUpScene();

    static inline bool finished = false;

    std::string mainSceneName;
    Engine::Handle<Engine::SceneObject> audio;
    Engine::Handle<Engine::SceneObject> hideOnStartup; ///< the loading screen
};

} // namespace GameCore
