/*
 * Finds the workshop's upgrade in the current profile and picks the speed-up dialog that fits its
 * type.
 */
#include "app/menus/workshop/WorkshopUpgrade.h"

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/upgrades/speedup/UISpeedItemUp.h"
#include "app/menus/upgrades/speedup/UISpeedMachineUp.h"
#include "backend/profile/Profile.h"

namespace GameCore::UI::WorkshopUpgrade {

const Data::ProfileModel::Upgrade& Running() {
    return Data::Profile::Current().Upgrades().GetUpgrade(Data::UpgradeGroup::WorkshopUpgradeGroup);
}

// The type is read once, at the call. Any type other than these two, such as that of an inactive
// upgrade, opens nothing.
void OfferSpeedUp() {
    const Data::UpgradeType type = Running().Type().value();
    if (type == Data::UpgradeType::WorkbenchWeightUpgradeType) {
        PopupManager::Instance()->InitializeDialog<UISpeedMachineUp>(PriorityOfPopupDialog::Normal);
    } else if (type == Data::UpgradeType::ItemLevelUpgradeType) {
        PopupManager::Instance()->InitializeDialog<UISpeedItemUp>(PriorityOfPopupDialog::Normal);
    }
}

} // namespace GameCore::UI::WorkshopUpgrade
