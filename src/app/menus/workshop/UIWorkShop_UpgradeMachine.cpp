/*
 * Shows a workbench's present capacity and price and starts the upgrade to the next level. The
 * workbench's level cell drives the labels, while the config supplies the row for that level.
 * `Buy` hands the purchase to `UpgradeRequests`, and the dialog closes through its callback or
 * through the listeners that notice a started upgrade. The argument object must be there from
 * `onStart` on, since it is dereferenced without a test.
 */
#include "app/menus/workshop/UIWorkShop_UpgradeMachine.h"

#include "app/common/kit/UIUniversalButton.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/text/FormatTerm.h"
#include "app/menus/upgrades/UpgradeRequests.h"
#include "app/menus/workshop/WorkshopUpgrade.h"
#include "backend/model/Upgrade.h"
#include "backend/model/workshop/Workbench.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "services/analytics/GameMetrics.h"

namespace GameCore::UI {
namespace {

constexpr auto CapacityUpgrade = Data::UpgradeType::WorkbenchWeightUpgradeType;

} // namespace

// clang-format off
const Engine::FieldTable UIWorkShop_UpgradeMachine::fields = Engine::Describe<UIWorkShop_UpgradeMachine>("UIWorkShop_UpgradeMachine")
    .Field("picture", &UIWorkShop_UpgradeMachine::picture)
    .Field("leveLabel", &UIWorkShop_UpgradeMachine::leveLabel)
    .Field("currentUpgrade", &UIWorkShop_UpgradeMachine::currentUpgrade)
    .Field("upgradeGM", &UIWorkShop_UpgradeMachine::upgradeGM)
    .Field("btnUpgrade", &UIWorkShop_UpgradeMachine::btnUpgrade);
// clang-format on

void UIWorkShop_UpgradeMachine::onStart() {
    const auto& [role, workbench] = *DTO<WorkShopUpgradeMachineDTO>();
    picture->sprite(MainResourcesCollection::GetWorkbench(CapacityUpgrade, role));
    // The other-progress popup sells a level without closing this dialog.
    workbench->WeightLevel().Bind([this](int) { ShowLevel(); }).AddTo(_connections);
    btnUpgrade->button()->onClick.Add(this, &UIWorkShop_UpgradeMachine::Buy);
    CloseWhenAnUpgradeStarts();
}

// Looked up on each call, so the row fits the level that the workbench has now, even after a sale
// in another popup.
const Data::WorkbenchLevel& UIWorkShop_UpgradeMachine::currentLevel() const {
    const int level = DTO<WorkShopUpgradeMachineDTO>()->Workbench->WeightLevel().value();
    return Data::Config::Inst().WorkbenchWeightLevels[level];
}

void UIWorkShop_UpgradeMachine::ShowLevel() {
    const Data::WorkbenchLevel& level = currentLevel();
    SetContent(leveLabel, level.level);
    currentUpgrade->text(FormatTerm("Workhouse_MachineUpgrade_weightMachine", level.value));
    // Hidden at the last level: at level 4 it shows only if the config has a level 5.
    upgradeGM->active(Data::Config::Inst().WorkbenchWeightLevels.Find(level.level + 1) != nullptr);
    // The price is stored in the row of the current level, not in that of the next.
    btnUpgrade->SetPrice("Workshop_UpgradeWith", level.silverPrice, Data::Profile::Current().Silver());
}

void UIWorkShop_UpgradeMachine::CloseWhenAnUpgradeStarts() {
    const ICell<Data::UpgradeType>& running = WorkshopUpgrade::Running().Type();
    // Listens for updates only, so the dialog stays open if a capacity upgrade was already running
    // when it opened.
    running
        .ListenUpdates([this](Data::UpgradeType type) {
            if (type == CapacityUpgrade) Close();
        })
        .AddTo(_connections);
    // Another workbench's upgrade may give way to this one's without a change of the type.
    const int workbenchId = DTO<WorkShopUpgradeMachineDTO>()->Workbench->Id();
    UpgradeRequests::IsRunning({CapacityUpgrade, workbenchId})
        ->OnChanged([this] { Close(); })
        .AddTo(_connections);
}

void UIWorkShop_UpgradeMachine::Buy() {
    const int workbenchId = DTO<WorkShopUpgradeMachineDTO>()->Workbench->Id();
    // The next level is worked out now, because the workbench's level may have changed by the time
    // the callback runs. The handle is tested since the dialog may be gone by then, while the
    // metric is sent either way.
    UpgradeRequests::Request(
        {CapacityUpgrade, workbenchId},
        currentLevel(),
        [dialog = Engine::Handle<PopupDialogInfo>(this), next = currentLevel().level + 1] {
            if (dialog) dialog->Close();
            Statistics::GameMetrics::SendWorkbenchLevel(next);
        });
}

} // namespace GameCore::UI
