#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"

namespace Engine {
class Button;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Announces a new level of the profile with its reward. Its argument is a `ProfileLevelUpDTO`.
class UIProfileLevelUP final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;

    void Next();

    Engine::Handle<Engine::TextLabel> header, gold, silver;
    Engine::Handle<Engine::Button> btnNext;
    Engine::Handle<Engine::SceneObject> GoldCoin, SilverCoin;
    float TimeToClose = 0;
    float DelayBetweenRewardEffectStates = 0;

    int goldReward = 0;
    int silverReward = 0;
};

} // namespace GameCore::UI
