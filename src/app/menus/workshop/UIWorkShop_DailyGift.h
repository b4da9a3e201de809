#pragma once

#include "app/common/popups/dialogs/PopupArguments.h"
#include "engine/core/Routine.h"
#include "engine/scene/SceneObject.h"
#include "reactive/ConnectionCollector.h"

#include <vector>

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Shows the time until a role's next daily gift, and then leads to the dialog that hands it out.
class UIWorkShop_DailyGift : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// Binds the role's workshop of the current profile.
    void Init(Data::Role role);

private:
    void onCreate() override;

    /// Called when the gift's ad has finished.
    void Celebrate();
    Engine::Routine Animate(std::vector<int> items);

    Engine::Handle<Engine::SceneObject> free, timer; // `free` may be missing
    Engine::Handle<Engine::TextLabel> time;
    Engine::Handle<Engine::Button> collectButton;

    SecretPackageDTO _dto;
    ConnectionCollector _collector;
};

} // namespace GameCore::UI
