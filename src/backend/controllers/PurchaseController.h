#pragma once

#include "backend/common/Callback.h"
#include "config/Upgrades.h"

namespace GameCore::Data::ProfileModel {
class Upgrade;
}

/// Checks that the player can afford a price. If so it runs `onSuccess`, in which the caller makes its
/// request; otherwise it opens a dialog. It spends nothing itself.
namespace GameCore::Data::PurchaseController {

/// How much is missing; below 1 if the player has enough.
int GetCurrencyDelta(int count, bool isGold);

bool IsPaidInGold(const IUpgradable& upgrade);
void PurchaseUpgrade(const IUpgradable& upgrade, Callback<> onSuccess);
void PurchaseForGold(int price, Callback<> onSuccess);
void PurchaseSpeedUpUpgrade(const ProfileModel::Upgrade& upgrade, Callback<> onSuccess);
/// As `PurchaseForGold`, but its dialog sells the missing gold.
void ForceBuyGold(int price, Callback<> onSuccess);

} // namespace GameCore::Data::PurchaseController
