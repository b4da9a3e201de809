/*
 * Sorts upgrade types into two groups and handles requests to start an upgrade. The profile gives
 * one slot per group, so a request is held back only by an upgrade of its own group. Request looks
 * at the slot first: if it is busy, the requested upgrade is described in a popup, otherwise the
 * purchase gets a callback that starts it. The remaining functions let buttons follow a slot.
 */
#include "app/menus/upgrades/UpgradeRequests.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/text/StringTools.h"
#include "app/menus/upgrades/UIOtherProgressResearch.h"
#include "backend/controllers/PurchaseController.h"
#include "backend/profile/Profile.h"
#include "reactive/operators/Merge.h"

namespace GameCore::UI::UpgradeRequests {
namespace {

void ShowOtherProgress(Data::UpgradeTarget target, const Data::IUpgradable& cost) {
    AudioManager::Play(AudioList::MenuClick);
    // UpgradeTime() is in minutes and is passed on in seconds: 30 becomes 1800.
    const auto next =
        Data::ProfileModel::Upgrade::Create(target.type, target.data, cost.UpgradeTime() * 60, cost.Silver());
    PopupManager::Instance()->InitializeDialog<UIOtherProgressResearch>(
        PriorityOfPopupDialog::Normal, OtherProgressResearchDTO{next, GroupOf(target.type)});
}

} // namespace

Data::UpgradeGroup GroupOf(Data::UpgradeType type) {
    using enum Data::UpgradeType;
    // Any type not named here counts as workshop work, so a new kind of training has to be added
    // to this test.
    const bool isTraining = type == CharacterLevelUpgradeType || type == CharacterSkillUpgradeType;
    return isTraining ? Data::UpgradeGroup::CharacterUpgradeGroup : Data::UpgradeGroup::WorkshopUpgradeGroup;
}

Data::ProfileModel::Upgrade& SlotOf(Data::UpgradeType type) {
    return Data::Profile::Current().Upgrades().GetUpgrade(GroupOf(type));
}

std::shared_ptr<ICell<bool>> IsRunning(Data::UpgradeTarget target) {
    const Data::ProfileModel::Upgrade& slot = SlotOf(target.type);
    // The slot is reused, so type and id must both match. While character 3 trains a level, the
    // skill upgrade of character 3 is not running, though the id is the same. The target is copied
    // because the cell outlives this call.
    return Merge(slot.Type(), slot.Data(), [target](Data::UpgradeType type, int data) {
        return Data::UpgradeTarget(type, data) == target;
    });
}

Subscription ShowTimeLeft(const Engine::Handle<UIUniversalButton>& button, Data::UpgradeType type) {
    return SlotOf(type).TimeLeft().Bind([button](int seconds) {
        // The handle is tested at each update, as the subscription can outlast the button.
        if (button) button->SetContent(StringTools::SecondsToCooldownLocalize(seconds), std::nullopt);
    });
}

void Request(Data::UpgradeTarget target, const Data::IUpgradable& cost, std::function<void()> onStarted) {
    if (SlotOf(target.type).IsActive().value()) return ShowOtherProgress(target, cost);

    // The need-currency dialog may run this after the caller's screen is gone.
    const auto start = [target, onStarted = std::move(onStarted)] {
        Data::UpgradesController::Inst().StartUpgrade(target);
        if (onStarted) onStarted();
    };
    Data::PurchaseController::PurchaseUpgrade(cost, {Data::Profile::Current().lifetime(), start});
}

} // namespace GameCore::UI::UpgradeRequests
