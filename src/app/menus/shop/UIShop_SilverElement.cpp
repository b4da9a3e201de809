/*
 * Fills a shop card with a silver pack's amount and gold price, and buys the pack when the button
 * is clicked. Init stores the id and the price that Buy reads later, so it has to run before a
 * click can buy the right pack. The price's colour follows the profile's gold through a binding
 * held in connections.
 */
#include "app/menus/shop/UIShop_SilverElement.h"

#include "app/common/text/StringTools.h"
#include "backend/controllers/PurchaseController.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/core/Log.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "services/analytics/GameMetrics.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIShop_SilverElement::fields = Engine::Describe<UIShop_SilverElement>("UIShop_SilverElement")
    .Field("titleLabel", &UIShop_SilverElement::titleLabel)
    .Field("priceLabel", &UIShop_SilverElement::priceLabel)
    .Field("btnBuy", &UIShop_SilverElement::btnBuy)
    .Field("affordableColor", &UIShop_SilverElement::affordableColor)
    .Field("unaffordableColor", &UIShop_SilverElement::unaffordableColor);
// clang-format on

void UIShop_SilverElement::Init(const Data::SilverProduct& product) {
    silverProductId = product.Id;
    goldPrice = Engine::Truncate(product.GoldPrice);
    titleLabel->text(StringTools::AddApostrophe(std::to_string(product.Silver)));
    priceLabel->text(StringTools::AddApostrophe(std::to_string(goldPrice)));

    const auto tintPrice = [this](int gold) {
        // Gold equal to the price is enough: at a price of 50, 49 gold gives the unaffordable
        // colour and 50 the affordable one.
        priceLabel->color = gold < goldPrice ? unaffordableColor : affordableColor;
    };
    // Drops the binding of an earlier Init, so that a card filled again doesn't keep two of them
    // on one label.
    connections.Dispose();
    Data::Profile::Current().Gold().Bind(tintPrice).AddTo(connections);
}

void UIShop_SilverElement::onCreate() { btnBuy->onClick.Add(this, &UIShop_SilverElement::Buy); }

void UIShop_SilverElement::Buy() {
    // The id is copied at the click, so a later Init can't change which pack this request buys.
    const auto request = [id = silverProductId] {
        Net::Rest::RestClient::Inst().CallBuySilver(id);
        Engine::LogInfo("SILVER buy");
        Statistics::GameMetrics::SendRealStoreBuy(std::to_string(id));
    };
    Data::PurchaseController::PurchaseForGold(goldPrice, {connections, request});
}

} // namespace GameCore::UI
