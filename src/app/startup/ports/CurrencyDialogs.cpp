/*
 * Opens the dialogs for missing or purchasable currency through PopupManager. The methods differ
 * in the dialog, its priority, and whether the DTO is passed on to it.
 */
#include "app/startup/ports/CurrencyDialogs.h"

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/shop/currency/UIDialog_BuyGold.h"
#include "app/menus/shop/currency/UIDialog_NeedGold.h"
#include "app/menus/shop/currency/UIDialog_NeedSilver.h"

namespace GameCore {

void CurrencyDialogs::ShowNeedSilver(NeedSilverDTO need) {
    UI::PopupManager::Instance()->InitializeDialog<UI::UIDialog_NeedSilver>(
        UI::PriorityOfPopupDialog::Normal, std::move(need));
}

// The DTO isn't passed on, so this differs from the overload without arguments just in its
// priority: Normal instead of High.
void CurrencyDialogs::ShowNeedGold(NeededGoldDTO) {
    UI::PopupManager::Instance()->InitializeDialog<UI::UIDialog_NeedGold>(UI::PriorityOfPopupDialog::Normal);
}

void CurrencyDialogs::ShowNeedGold() {
    UI::PopupManager::Instance()->InitializeDialog<UI::UIDialog_NeedGold>(UI::PriorityOfPopupDialog::High);
}

void CurrencyDialogs::ShowBuyGold(NeededGoldDTO need) {
    UI::PopupManager::Instance()->InitializeDialog<UI::UIDialog_BuyGold>(
        UI::PriorityOfPopupDialog::High, std::move(need));
}

} // namespace GameCore
