#include "app/menus/settings/UISettings.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/flow/SignIn.h"
#include "app/common/kit/MenuClick.h"
#include "engine/core/Preferences.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/controls/Slider.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISettings::fields = Engine::Describe<UISettings>("UISettings")
    .Field("sliderMusicBackground", &UISettings::sliderMusicBackground)
    .Field("sliderMusicEffects", &UISettings::sliderMusicEffects)
    .Field("sliderAds", &UISettings::sliderAds)
    .Field("btnLogin", &UISettings::btnLogin)
    .Field("loginLabel", &UISettings::loginLabel);
// clang-format on

void UISettings::onStart() {
    WireVolumes();
    WirePersonalAds();
    WireLogin();
}

// The game may end without a word, with its terminal or the desktop.
void UISettings::onDestroy() { Engine::Preferences::Current().Save(); }

void UISettings::WireVolumes() {
    sliderMusicBackground->value(AudioManager::BackgroundVolume());
    sliderMusicBackground->onChange.Add([](float v) { AudioManager::BackgroundVolume(v); });
    sliderMusicEffects->value(AudioManager::SoundsVolume());
    sliderMusicEffects->onChange.Add([](float v) { AudioManager::SoundsVolume(v); });
}

void UISettings::WirePersonalAds() {
    sliderAds->isOn(ActionManager::PersonalAds());
    ActionManager::PersonalAds(sliderAds->isOn()); // the ad SDK learns the default too
    sliderAds->onValueChanged.Add([](bool consents) {
        AudioManager::Play(AudioList::MenuClick);
        ActionManager::PersonalAds(consents);
    });
}

void UISettings::WireLogin() {
    const auto showState = [this](bool isConnected) {
        loginLabel->term(
            isConnected ? "Settings_Disconnect_ButtonLabel" : "Settings_BintToSocial_ButtonLabel");
    };
    SignIn::Instance()->ConnectedSN().Bind(showState).AddTo(connections);
    OnMenuClick(btnLogin, [] {
        const auto signIn = SignIn::Instance();
        signIn->ConnectedSN().value() ? signIn->TryDisconnectSN() : signIn->TryConnectSN();
    });
}

} // namespace GameCore::UI
