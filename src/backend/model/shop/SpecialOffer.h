#pragma once

#include "backend/model/BaseElement.h"
#include "backend/model/Records.h"
#include "backend/model/shop/Products.h"
#include "config/Offers.h"

#include <optional>
#include <string>

namespace GameCore::Data::ProfileModel {

class SpecialOffer : public BaseElement {
public:
    SpecialOffer(int offerId, const GoldProducts& offerProducts);

    /// Null when it isn't configured.
    const Data::SpecialOffer* Config() const;
    /// None when the backend has priced no product for it.
    std::optional<std::string> ProductId() const;
    /// Offers are shown in the order of their groups.
    int Group() const { return Config() ? Config()->group : 0; }
    bool IsFree() const { return Group() == 0; }

    /// Seconds; it stops at 0.
    const ICell<int>& TimeLeft() const { return timeLeft; }
    const ICell<bool>& IsActive() const { return isActive; }
    const ICell<bool>& IsUsed() const { return isUsed; }

    void OnSync(const Net::Rest::StateUser_StateSpecialOffer& state);

private:
    const GoldProducts& products;
    Cell<int> syncedTimeLeft;
    Cell<bool> isActive;
    Cell<bool> isUsed;
    DerivedCell<int> timeLeft;
};

} // namespace GameCore::Data::ProfileModel
