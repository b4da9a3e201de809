/*
 * Turns a product id into the title that the shop displays, and a store price into formatted text.
 * The title comes from a chain of lookups that stops at the first hit: the gold packs of the
 * current profile, then the premium entries in the config, then the super offer. An id that none
 * of them knows gets the general title of a special offer.
 */
#include "standin/screens/ShopText.h"

#include "app/common/text/FormatTerm.h"
#include "app/common/text/StringTools.h"
#include "app/menus/shop/PurchaseDataCollector.h"
#include "app/menus/shop/UIShop_GoldElement.h"
#include "app/menus/shop/offers/UISuperOffer.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "services/sdk/IStore.h"

namespace Standin::ShopText {
namespace {

using GameCore::Data::Config;
using GameCore::UI::FormatTerm;

} // namespace

std::string TitleOf(const std::string& productId) {
    const Config& config = Config::Inst();
    const auto& packs = GameCore::Data::Profile::Current().GoldProducts();
    if (const auto* const pack = packs.GetProduct(productId)) {
        // The offers are keyed by the pack's position counted from 1, so the first pack in
        // `Products` has place 1. The subtraction needs `pack` to point into that same array, not
        // to a copy.
        const auto place = static_cast<int>(pack - packs.Products.data()) + 1;
        const auto* const offer = pack->NewBuyer ? config.NewBuyerOffers.Find(place) : nullptr;
        const int gold = GameCore::UI::UIShop_GoldElement::GoldIn(*pack, offer);
        return FormatTerm(
            "Standin_Purchase_Gold", GameCore::StringTools::AddApostrophe(std::to_string(gold)));
    }
    for (const auto& [id, premium] : config.newPremium) {
        if (premium.product == productId) return FormatTerm("Shop_newPremium_title", premium.duration);
    }
    const auto* const superOffer = config.SpecialOffers.Find(GameCore::UI::UISuperOffer::OfferId);
    const bool isSuperOffer = superOffer && superOffer->googleId == productId;
    return FormatTerm(isSuperOffer ? "SuperOffer_Title" : "Shop_SpecialOffer_Title");
}

std::string PriceOf(const Sdk::ProductDetails& product) {
    // A million micros make one unit of the currency: 4,990,000 becomes 4.99.
    const auto price = static_cast<float>(static_cast<double>(product.priceMicros) / 1e6);
    return GameCore::UI::ProductData{price, product.currencyCode, true}.GetPrice();
}

} // namespace Standin::ShopText
