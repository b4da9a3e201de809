/*
 * Forwards prices, purchase results and log texts to the shop's UI. Prices and results are dropped
 * silently while their receiver doesn't exist; a log text is passed on in either case.
 */
#include "app/startup/ports/ShopScreen.h"

#include "app/common/testers/UILogList.h"
#include "app/menus/shop/PurchaseDataCollector.h"
#include "app/menus/shop/UIShop.h"

namespace GameCore {

void ShopScreen::CollectPrices(const Data::Products& products) {
    if (const auto catalogue = UI::PurchaseDataCollector::Instance()) catalogue->CollectData(products);
}

void ShopScreen::ShowPurchaseSuccess(const std::string& productId) {
    if (const auto shop = UI::UIShop::instance()) shop->ShowPurchaseSuccess(productId);
}

void ShopScreen::LogPurchase(const std::string& text) { UILogList::Log(text, UILogList::Tag::Purchase); }

} // namespace GameCore
