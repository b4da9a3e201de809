#pragma once

#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"

namespace GameCore {

/// Leads from the main scene's activation to the main menu: templates, sign-in, then the services.
class StartUp final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void onPause() override;
    void onResume() override;

    Engine::Routine Load();
    Engine::Routine LoadTemplates();
    void OpenMainMenu();
};

} // namespace GameCore
