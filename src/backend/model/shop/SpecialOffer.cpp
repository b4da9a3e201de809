/*
 * Holds one offer's synced state and counts its remaining time down between syncs. The product id
 * is found by the configuration's googleId in a price list that the offer only refers to, so that
 * list must outlive it.
 */
#include "backend/model/shop/SpecialOffer.h"

#include "backend/common/TimerInstance.h"
#include "config/Config.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Map.h"

#include <algorithm>

namespace GameCore::Data::ProfileModel {

SpecialOffer::SpecialOffer(int offerId, const GoldProducts& offerProducts)
    : BaseElement(offerId), products(offerProducts),
      timeLeft(
          Map(TimerInstance::Inst().Countdown(syncedTimeLeft), [](int left) { return std::max(left, 0); })) {}

const Data::SpecialOffer* SpecialOffer::Config() const { return Config::Inst().SpecialOffers.Find(Id()); }

std::optional<std::string> SpecialOffer::ProductId() const {
    const GoldProduct* product = Config() ? products.GetProduct(Config()->googleId) : nullptr;
    return product ? std::optional(product->Id) : std::nullopt;
}

void SpecialOffer::OnSync(const Net::Rest::StateUser::StateSpecialOffer& state) {
    syncedTimeLeft.value(state.timeremaining());
    isUsed.value(state.used());
    // This tests the synced value, as timeLeft never goes below 0. An offer synced with 0 seconds
    // is active, and one that runs out stays active until a sync says otherwise.
    isActive.value(state.timeremaining() >= 0);
}

} // namespace GameCore::Data::ProfileModel
