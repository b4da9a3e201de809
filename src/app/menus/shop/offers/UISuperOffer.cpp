/*
 * Shows one offer from the config, made up of gold, a character and items, and sells it through
 * the store. onStart fills the slots and the price and wires the buttons. Buy starts the purchase
 * and then listens to the profile's NoAds, which closes the popup when it becomes true.
 */
#include "app/menus/shop/offers/UISuperOffer.h"

#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/shop/StorePurchase.h"
#include "app/menus/shop/offers/OfferSlot.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISuperOffer::fields = Engine::Describe<UISuperOffer>("UISuperOffer")
    .Field("goldSlot", &UISuperOffer::goldSlot)
    .Field("characterSlot", &UISuperOffer::characterSlot)
    .Field("rewards", &UISuperOffer::rewards)
    .Field("itemTemplate", &UISuperOffer::itemTemplate)
    .Field("goldPicture", &UISuperOffer::goldPicture)
    .Field("_buyButton", &UISuperOffer::_buyButton)
    .Field("_tooltipButton", &UISuperOffer::_tooltipButton)
    .Field("priceLabel", &UISuperOffer::priceLabel);
// clang-format on

void UISuperOffer::onStart() {
    const Data::SpecialOffer& offer = Data::Config::Inst().SpecialOffers[OfferId];
    ShowRewards(offer);
    // Without a store price the label keeps the text it already has.
    if (const auto price = StorePrice(offer.googleId)) priceLabel->text(*price);
    // The offer is captured by reference, so the config has to keep it in place for as long as the
    // button can be clicked.
    _buyButton->onClick.Add([this, &offer] { Buy(offer); });
    _tooltipButton->onClick.Add(this, &UISuperOffer::ShowTooltip);
}

void UISuperOffer::ShowRewards(const Data::SpecialOffer& offer) {
    // The caption is a function with its own copy of the amount, because the slot calls it again
    // when the language changes.
    goldSlot->InitReward(
        goldPicture, [gold = offer.gold] { return FormatTerm("LevelUp_reward_gold", gold); });

    // The offer must name at least one character; further ones get no slot.
    const int characterId = offer.characters.at(0);
    characterSlot->InitReward(MainResourcesCollection::GetCharacterAvatar(characterId), [characterId] {
        return CharacterDescription::GetCharShortNameToId(characterId);
    });

    for (const auto& [itemId, count] : offer.items)
        itemTemplate.Instantiate(rewards)->Get<OfferSlot>()->InitItem(itemId, count);
}

void UISuperOffer::Buy(const Data::SpecialOffer& offer) {
    BuyInStore(offer.googleId);
    // BuyInStore returns no result that is used here, so NoAds becoming true is taken as the sign
    // that the purchase went through. An update to false leaves the popup open.
    const auto closeWithoutAds = [this](bool noAds) {
        if (noAds) Close();
    };
    Data::Profile::Current().NoAds().ListenUpdates(closeWithoutAds).AddTo(Connection);
}

// The text is translated at the click, so it follows the current language without a binding.
void UISuperOffer::ShowTooltip() {
    TooltipManager::Instance()->SetSpeachText(
        _tooltipButton->object(),
        UII2Localize::GetLocalization("SuperOffer_tooltip"),
        BubbleDir::Up_HorizontalAuto,
        {0, 50, 0});
}

} // namespace GameCore::UI
