#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

namespace GameCore {

/// Leads from the main scene's activation to the main menu: templates, sign-in, then the services.
class StartUp final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Waits for the profile, and opens the main menu. Once the game is loaded, it only returns there.
    void InitMainScene();

private:
    void onStart() override;
    void onPause() override;
    void onResume() override;

    Engine::Routine Load();
    Engine::Routine LoadTemplates();
    Engine::Routine LoadMainScene();
    void OpenMainMenu();
};

} // namespace GameCore
