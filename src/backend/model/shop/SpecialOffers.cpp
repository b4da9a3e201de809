/*
 * Collects the active offers of a sync. OnSync clears the list, passes each entry to Update and
 * ends with Publish, which sorts before it tells the listeners.
 */
#include "backend/model/shop/SpecialOffers.h"

#include "reactive/detail/Derive.h"

#include <algorithm>

namespace GameCore::Data::ProfileModel {

SpecialOffers::SpecialOffers(const GoldProducts& products)
    : DictionaryBase([&products](int id) { return std::make_shared<SpecialOffer>(id, products); }) {}

void SpecialOffers::Update(SpecialOffer& offer, const Net::Rest::StateUser_StateSpecialOffer& state) {
    offer.OnSync(state);
    if (!offer.IsActive().value()) return;
    offers.push_back(&offer);
    if (offer.IsFree()) {
        freeOffer.value(&offer);
    } else {
        timeLeft.SetInputCell(Shared(offer.TimeLeft()));
    }
}

void SpecialOffers::Publish() {
    // Offers of the same group keep the order in which Update added them.
    std::ranges::stable_sort(offers, {}, &SpecialOffer::Group);
    hasActiveOffers.value(!offers.empty());
    updateStream.Send();
}

} // namespace GameCore::Data::ProfileModel
