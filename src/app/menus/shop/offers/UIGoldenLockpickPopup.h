#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "config/Role.h"

namespace Engine {
class Button;
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// Grants the special match item of the selected character's role for an ad: a survivor's golden lockpick or
/// a maniac's massacre potion. It takes no argument.
class UIGoldenLockpickPopup final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void WatchAd();

    Engine::Handle<Engine::TextLabel> header, description;
    Engine::Handle<Engine::Image> icon, AdsIcon;
    Engine::Handle<Engine::Button> btnWatchAds, btnClouse;

    Data::Role _role = Data::Role::Survivor;
};

} // namespace GameCore::UI
