#include "app/menus/shop/UIShop_GoldElement.h"

#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/StringTools.h"
#include "app/menus/shop/StorePurchase.h"
#include "backend/common/Log.h"
#include "backend/model/shop/Products.h"
#include "config/Offers.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UIShop_GoldElement::fields = Engine::Describe<UIShop_GoldElement>("UIShop_GoldElement")
    .Field("titleLabel", &UIShop_GoldElement::titleLabel)
    .Field("subtitleLabel", &UIShop_GoldElement::subtitleLabel)
    .Field("OldPriceLabel", &UIShop_GoldElement::OldPriceLabel)
    .Field("priceLabel", &UIShop_GoldElement::priceLabel)
    .Field("priceNotLoaded", &UIShop_GoldElement::priceNotLoaded)
    .Field("RedHeader", &UIShop_GoldElement::RedHeader)
    .Field("BlueHeader", &UIShop_GoldElement::BlueHeader)
    .Field("BonusX3", &UIShop_GoldElement::BonusX3)
    .Field("BonusPlus50", &UIShop_GoldElement::BonusPlus50)
    .Field("btnBuy", &UIShop_GoldElement::btnBuy);
// clang-format on

int UIShop_GoldElement::GoldIn(const Data::GoldProduct& pack, const Data::NewBuyerOffer* offer) {
    if (!offer) return pack.Gold;
    return Engine::Truncate((static_cast<float>(offer->bonus) / 100 + 1) * static_cast<float>(pack.Gold));
}

void UIShop_GoldElement::Init(
    const Data::GoldProduct& pack, ActionLabel label, const Data::NewBuyerOffer* offer) {
    productId = pack.Id;
    ShowAmounts(pack, offer);
    UpdatePriceLabel(pack);
    Label(label);
}

void UIShop_GoldElement::AnnouncePurchase() {
    TooltipManager::Instance()->SetSpeachText(
        btnBuy->object(),
        FormatTerm("Tooltip_GoldShop_OfferStart", GoldCount),
        BubbleDir::Up_HorizontalAuto,
        {0, 20, 0});
}

void UIShop_GoldElement::onCreate() {
    btnBuy->onClick.Add([this] { BuyInStore(productId); });
}

void UIShop_GoldElement::ShowAmounts(const Data::GoldProduct& pack, const Data::NewBuyerOffer* offer) {
    GoldCount = GoldIn(pack, offer);
    titleLabel->text(StringTools::AddApostrophe(std::to_string(GoldCount)));

    OldPriceLabel->object()->active(offer != nullptr);
    OldPriceLabel->text(StringTools::AddApostrophe(std::to_string(pack.Gold)));

    subtitleLabel->object()->active(pack.Bonus > 0);
    LocalizationManager::Bind(
        subtitleLabel, [bonus = StringTools::AddApostrophe(std::to_string(pack.Bonus))] {
            return FormatTerm("Shop_gold_bonus", bonus);
        });
}

void UIShop_GoldElement::UpdatePriceLabel(const Data::GoldProduct& pack) {
    const auto price = StorePrice(pack.Id);
    priceLabel->text(price.value_or(""));
    priceNotLoaded->active(!price);
    if (!price) return;
    Log::Write(
        "UIShopGold_Item: set with monitor data, price = {0}, id = {1}, str = {2}",
        pack.Price,
        pack.Id,
        *price);
}

void UIShop_GoldElement::Label(ActionLabel v) {
    RedHeader->active(v == ActionLabel::Popular);
    BlueHeader->active(v == ActionLabel::Best);
    BonusX3->active(v == ActionLabel::BonusX3);
    BonusPlus50->active(v == ActionLabel::BonusPlus50Percent);
}

} // namespace GameCore::UI
