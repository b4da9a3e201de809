#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class Slider;
class TextLabel;
class Toggle;
} // namespace Engine

namespace GameCore::UI {

/// The settings dialog. It stores nothing itself: every control writes through to the owner of its setting.
class UISettings final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void onDestroy() override;

    void WireVolumes();
    void WirePersonalAds();
    void WireLogin();

    Engine::Handle<Engine::Slider> sliderMusicBackground, sliderMusicEffects;
    Engine::Handle<Engine::Toggle> sliderAds;
    Engine::Handle<Engine::Button> btnLogin;
    Engine::Handle<Engine::TextLabel> loginLabel;

    ConnectionCollector connections;
};

} // namespace GameCore::UI
