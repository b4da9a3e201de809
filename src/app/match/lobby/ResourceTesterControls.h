#pragma once

#include "engine/scene/SceneObject.h"

namespace Engine {
class Button;
}

namespace GameCore::UI {

/// The testers' buttons of the resource bar. They do nothing in a release build.
class ResourceTesterControls final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    void onCreate() override;
    void ChangeMap();

    Engine::Handle<Engine::Button> adminSkip10Min;
    Engine::Handle<Engine::Button> adminSkip30Min;
    Engine::Handle<Engine::Button> btnAddGold;
    Engine::Handle<Engine::Button> adminChangeMap;
    Engine::Handle<Engine::Button> adminMediation;
};

} // namespace GameCore::UI
