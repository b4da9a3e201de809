#pragma once

#include "config/Role.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// The workshop's daily gift of one role, and the time until the next.
class UIMainMenu_DailyGift final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Binds the role's workshop of the current profile.
    void Init(Data::Role role);

private:
    Engine::Handle<Engine::TextLabel> time;
    Engine::Handle<Engine::Button> collectButton;
    ConnectionCollector _collector;
};

} // namespace GameCore::UI
