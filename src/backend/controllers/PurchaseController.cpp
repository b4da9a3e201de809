/*
 * Compares a price with the profile's balance, then either runs the caller's callback at once or
 * opens a currency dialog. The shared step is TryPurchase, whose result tells the purchase
 * functions whether a dialog is still needed.
 */
#include "backend/controllers/PurchaseController.h"

#include "backend/ports/ICurrencyDialogs.h"
#include "backend/ports/ISounds.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"

namespace GameCore::Data::PurchaseController {
namespace {

bool TryPurchase(int missing, const Callback<>& onSuccess) {
    const bool affordable = missing < 1;
    ISounds::Current().Play(affordable ? "menu_buy_item" : "menu_error");
    if (affordable) onSuccess();
    return affordable;
}

} // namespace

// A price of 100 against a balance of 70 gives 30; against 130 it gives -30, which TryPurchase
// takes as affordable.
int GetCurrencyDelta(int count, bool isGold) {
    const Profile& profile = Profile::Current();
    return count - (isGold ? profile.Gold() : profile.Silver()).value();
}

bool IsPaidInGold(const IUpgradable& upgrade) {
    // Both must hold: a gold price isn't enough while the config property is below 1, and
    // PurchaseUpgrade then charges against silver.
    return upgrade.Gold() >= 1 && Config::Inst().GetCommonProp(CommonProp::LevelUpGoldStepAB) >= 1;
}

void PurchaseUpgrade(const IUpgradable& upgrade, Callback<> onSuccess) {
    const bool inGold = IsPaidInGold(upgrade);
    const int missing = GetCurrencyDelta(inGold ? upgrade.Gold() : upgrade.Silver(), inGold);
    if (TryPurchase(missing, onSuccess)) return;
    if (inGold) {
        ICurrencyDialogs::Current().ShowNeedGold({missing, onSuccess});
    } else {
        ICurrencyDialogs::Current().ShowNeedSilver({static_cast<float>(missing), onSuccess});
    }
}

void PurchaseForGold(int price, Callback<> onSuccess) {
    if (!TryPurchase(GetCurrencyDelta(price, true), onSuccess)) ICurrencyDialogs::Current().ShowNeedGold();
}

void PurchaseSpeedUpUpgrade(const ProfileModel::Upgrade& upgrade, Callback<> onSuccess) {
    PurchaseForGold(upgrade.SkipPrice().value(), onSuccess);
}

void ForceBuyGold(int price, Callback<> onSuccess) {
    const int missing = GetCurrencyDelta(price, true);
    if (!TryPurchase(missing, onSuccess)) ICurrencyDialogs::Current().ShowBuyGold({missing, onSuccess});
}

} // namespace GameCore::Data::PurchaseController
