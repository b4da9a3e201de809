#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "backend/common/UpgradeType.h"
#include "reactive/ConnectionCollector.h"
#include "services/ads/AdsPlacement.h"

namespace Engine {
class Button;
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Data::ProfileModel {
class Upgrade;
}

namespace GameCore::UI {

class UIUniversalButton;

/// Offers to finish the running upgrade of one type for gold, or to shorten it for an ad. Takes no argument,
/// and closes when the upgrade ends.
class SpeedUpDialog : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

protected:
    SpeedUpDialog(Data::UpgradeType upgradeType, AdsPlacement adsPlacement)
        : type(upgradeType), placement(adsPlacement) {}

    void onStart() override;
    /// Shows the character, item or workbench that is being upgraded.
    virtual void ShowSubject(int id) = 0;
    virtual void OnGoldTap();
    virtual void OnUpgradeEnd() { Close(); }

    void PayGold();

    Engine::Handle<Engine::TextLabel> timer;
    Engine::Handle<UIUniversalButton> btnSkipTime;
    Engine::Handle<UIUniversalButton> btnWatchADS;
    ConnectionCollector _tails;

private:
    void onDestroy() override { _tails.Dispose(); }

    const Data::ProfileModel::Upgrade& upgrade() const;
    void ShowTimeLeft(int seconds);
    void WatchAd();

    const Data::UpgradeType type;
    const AdsPlacement placement;
};

} // namespace GameCore::UI
