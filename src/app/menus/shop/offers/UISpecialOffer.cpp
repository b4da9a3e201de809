/*
 * Fills a pooled panel with one of the profile's special offers, and sells it or, if it is free,
 * requests it. Init rebuilds the lots and the price, shows the panel and binds the time left,
 * whose updates refresh the timer and finally close the panel. The product id from the profile's
 * state decides both the price label and what Buy does. Disabling the panel drops the time
 * binding.
 */
#include "app/menus/shop/offers/UISpecialOffer.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/StringTools.h"
#include "app/menus/shop/StorePurchase.h"
#include "app/menus/shop/offers/UILot.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/layout/Grid.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISpecialOffer::fields = Engine::Describe<UISpecialOffer>("UISpecialOffer")
    .Field("clouseButton", &UISpecialOffer::clouseButton)
    .Field("buyButton", &UISpecialOffer::buyButton)
    .Field("priceLabel", &UISpecialOffer::priceLabel)
    .Field("timer", &UISpecialOffer::timer)
    .Field("_grid", &UISpecialOffer::_grid);
// clang-format on

Engine::Handle<UISpecialOffer> UISpecialOffer::instance() {
    return StateMachine::panelPool()->Get<UISpecialOffer>();
}

void UISpecialOffer::Init(const Data::SpecialOffer& offer) {
    const auto& state = Data::Profile::Current().DailySpecialOffers().Get(offer.id);
    productId = state.ProductId();
    ShowLots(offer);
    ShowPrice();

    // Shown before the time is bound. In the other order, a time below 1 that arrives during Bind
    // would close the panel, and this line would open it again.
    object()->active(true);
    // If Init is called while the panel is open, the previous offer would otherwise go on driving
    // the timer.
    _connections.Dispose();
    state.TimeLeft().Bind([this](int seconds) { ShowTimeLeft(seconds); }).AddTo(_connections);
}

void UISpecialOffer::onCreate() {
    clouseButton->onClick.Add(this, &UISpecialOffer::Close);
    buyButton->onClick.Add(this, &UISpecialOffer::Buy);
}

void UISpecialOffer::ShowLots(const Data::SpecialOffer& offer) {
    // Used twice: to destroy the old lots, and below to leave them out of the count.
    const auto oldLots = _grid->object()->children();
    for (const auto& lot : oldLots) lot->Destroy();

    using namespace MainResourcesCollection;
    if (offer.gold > 0) AddNewLot(GetCurrencyLot()).InitLot(Gold(), offer.gold);
    if (offer.silver > 0) AddNewLot(GetCurrencyLot()).InitLot(Silver(), offer.silver);
    for (const int characterId : offer.characters) AddNewLot(GetCharacterLot()).InitLot(characterId);
    for (const auto& [itemId, count] : offer.items) AddNewLot(GetItemLot()).InitLot(itemId, count);

    // Destroyed lots are taken to be still among the children here, so they are subtracted: 3 old
    // and 5 new ones give 8 - 3 = 5.
    const auto lots = static_cast<int>(_grid->object()->children().size() - oldLots.size());
    // Spreads the lots over two lines, rounding up: 5 lots give 3 per line, 4 give 2 and 1 gives
    // 1.
    _grid->cellsPerLine = (lots + 1) / 2;
}

// The template must carry a UILot, as the result is dereferenced at once.
UILot& UISpecialOffer::AddNewLot(const Engine::Template& lot) {
    return *lot.Instantiate(_grid->object())->Get<UILot>();
}

void UISpecialOffer::ShowPrice() {
    // A product without a known store price leaves the label empty, which keeps it apart from a
    // free offer.
    if (productId) return priceLabel->text(StorePrice(*productId).value_or(""));
    priceLabel->term("Shop_SpecialOffer_Free");
}

void UISpecialOffer::ShowTimeLeft(int seconds) {
    timer->text(StringTools::SecondsToCooldownLocalize(seconds));
    // Kept last, because closing leads to onDisable, which drops the binding that this call came
    // from.
    if (seconds < 1) Close();
}

void UISpecialOffer::Buy() {
    if (productId) return BuyInStore(*productId);
    AudioManager::Play(AudioList::MenuBuyItem);
    Net::Rest::RestClient::Inst().CallGetDailyOffer();
}

} // namespace GameCore::UI
