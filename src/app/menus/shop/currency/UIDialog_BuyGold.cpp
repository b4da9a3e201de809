/*
 * Offers a store pack that covers the gold a player is short of. onStart picks the pack and keeps
 * its product id, which Confirm passes to the store.
 */
#include "app/menus/shop/currency/UIDialog_BuyGold.h"

#include "app/common/kit/UIUniversalButton.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/menus/shop/PurchaseDataCollector.h"
#include "app/menus/shop/StorePurchase.h"
#include "backend/ports/ICurrencyDialogs.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

#include <algorithm>

namespace GameCore::UI {

const Engine::FieldTable UIDialog_BuyGold::fields =
    Engine::Describe<UIDialog_BuyGold>("UIDialog_BuyGold").Extends(CurrencyDialog::fields);

void UIDialog_BuyGold::onStart() {
    const int missing = DTO<NeededGoldDTO>()->NeedGold;
    const auto& packs = PurchaseDataCollector::Instance()->GoldShop();
    // Takes the first match in the list's order: with packs of 100, 500 and 1200 gold and 300
    // missing, it is the one of 500. This is the smallest fit as long as the list is sorted by
    // gold.
    const auto pack =
        std::ranges::find_if(packs, [missing](const auto& offered) { return offered.Gold >= missing; });
    // With no pack large enough productId stays empty, and hiding the main button keeps Confirm
    // from being clicked.
    if (pack == packs.end()) return btnMain->object()->active(false);

    productId = pack->Id;
    LocalizationManager::Bind(
        text, [gold = pack->Gold] { return FormatTerm("DialogWindow_Text_BuyGold", gold); });
    // If the store gives no price, the term is formatted with an empty one.
    const std::string buy = FormatTerm("DialogWindow_ButtonYes_BuyGold", StorePrice(productId).value_or(""));
    ShowButtons(buy);
    btnMain->SetContent(buy);
}

void UIDialog_BuyGold::Confirm() {
    BuyInStore(productId);
    DTO<NeededGoldDTO>()->OnSuccess();
}

} // namespace GameCore::UI
