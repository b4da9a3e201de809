/*
 * Declares a dialog that reads its role and workbench from the argument object, redraws when the
 * level changes and closes once the upgrade is under way.
 */
#pragma once

#include "app/common/popups/dialogs/PopupDialogInfo.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Image;
class TextLabel;
} // namespace Engine

namespace GameCore::Data {
struct WorkbenchLevel;
}

namespace GameCore::UI {

class UIUniversalButton;

/// Sells a workbench's next capacity level. Open it with a `WorkShopUpgradeMachineDTO`.
class UIWorkShop_UpgradeMachine final : public PopupDialogInfo {
public:
    static const Engine::FieldTable fields;

private:
    void onStart() override;

    void CloseWhenAnUpgradeStarts();
    // The config's row for the workbench's present level, which also holds the price of leaving
    // it.
    const Data::WorkbenchLevel& currentLevel() const;
    void ShowLevel();
    void Buy();

    Engine::Handle<Engine::Image> picture;
    Engine::Handle<Engine::TextLabel> leveLabel, currentUpgrade;
    Engine::Handle<Engine::SceneObject> upgradeGM;
    Engine::Handle<UIUniversalButton> btnUpgrade;
    // Holds the listeners on level and upgrades, whose callbacks use this dialog.
    ConnectionCollector _connections;
};

} // namespace GameCore::UI
