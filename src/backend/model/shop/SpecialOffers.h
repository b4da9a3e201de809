#pragma once

#include "backend/model/DictionaryBase.h"
#include "backend/model/shop/SpecialOffer.h"

#include <vector>

namespace GameCore::Data::ProfileModel {

class SpecialOffers : public DictionaryBase<SpecialOffer> {
public:
    explicit SpecialOffers(const GoldProducts& products);

    /// Sends after every sync.
    const EmptyStream& UpdateStream() const { return updateStream; }
    /// The active offers of the last sync, by group.
    const std::vector<SpecialOffer*>& GetOffers() const { return offers; }
    /// Creates an inactive offer if none is held.
    SpecialOffer& GetOffer(int id) { return Get(id); }
    const ICell<bool>& HasActiveOffers() const { return hasActiveOffers; }
    /// The last active free offer that any sync has named; null before the first.
    const ICell<SpecialOffer*>& FreeOffer() const { return freeOffer; }
    /// Follows the last active paid offer that any sync has named.
    const ICell<int>& TimeLeft() const { return timeLeft; }

    template <class Entries>
    void OnSync(const Entries& entries) {
        offers.clear();
        for (const auto& entry : entries) Update(Get(entry.key()), entry.value());
        Publish();
    }

private:
    void Update(SpecialOffer& offer, const Net::Rest::StateUser_StateSpecialOffer& state);
    void Publish();

    std::vector<SpecialOffer*> offers;
    EmptyStream updateStream;
    Cell<bool> hasActiveOffers;
    Cell<SpecialOffer*> freeOffer;
    Cell<int> timeLeft;
};

} // namespace GameCore::Data::ProfileModel
