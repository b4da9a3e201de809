#pragma once

#include "backend/controllers/UpgradesController.h"
#include "config/Upgrades.h"
#include "reactive/fwd.h"

#include <functional>
#include <memory>

namespace GameCore::UI {
class UIUniversalButton;
}

/// What the buttons that start a timed upgrade have in common.
namespace GameCore::UI::UpgradeRequests {

Data::UpgradeGroup GroupOf(Data::UpgradeType type);
/// The profile's upgrade of the group to which the type belongs, whatever it is busy with.
Data::ProfileModel::Upgrade& SlotOf(Data::UpgradeType type);
std::shared_ptr<ICell<bool>> IsRunning(Data::UpgradeTarget target);
/// Counts down the running upgrade of the type's group on a button.
Subscription ShowTimeLeft(const Engine::Handle<UIUniversalButton>& button, Data::UpgradeType type);

/// Starts the upgrade if the player can pay for it. While another one of its group runs, opens the
/// other-progress popup instead. `onStarted` may run after the caller is gone.
void Request(Data::UpgradeTarget target, const Data::IUpgradable& cost, std::function<void()> onStarted = {});

} // namespace GameCore::UI::UpgradeRequests
