#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "engine/scene/templates/Template.h"

namespace Engine {
class Button;
class Image;
} // namespace Engine

namespace GameCore::UI {

/// Shows the items of a workshop's daily gift, and grants them for an ad. Its argument is a
/// `SecretPackageDTO`.
class UISecretPackagePopup final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;
    void WatchAd();

    Engine::Handle<Engine::SceneObject> IconSurvivor, IconManiac, items;
    Engine::Template itemTemplate;
    Engine::Handle<Engine::Button> WatchAdsButton;
    Engine::Handle<Engine::Image> AdsIcon;
};

} // namespace GameCore::UI
