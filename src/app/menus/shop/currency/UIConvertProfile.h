#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Hands out the gold into which the backend converts what an earlier version of the game had granted.
class UIConvertProfile final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void Collect();

    Engine::Handle<Engine::SceneObject> RewardIcon;
    Engine::Handle<Engine::TextLabel> RewardLabel;
    Engine::Handle<Engine::Button> CollectButton;

    int _reward = 0;
};

} // namespace GameCore::UI
