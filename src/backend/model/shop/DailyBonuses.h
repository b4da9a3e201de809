#pragma once

#include "backend/model/BaseElement.h"
#include "backend/model/DictionaryBase.h"
#include "backend/model/Records.h"
#include "config/Offers.h"

#include <vector>

namespace GameCore::Data::ProfileModel {

class DailyBonus : public BaseElement {
public:
    using BaseElement::BaseElement;

    /// Null when it isn't configured.
    const Data::SpecialOffer* Config() const;
    const ICell<bool>& IsUsed() const { return isUsed; }

    void OnSync(const Net::Rest::StateUser_StateDailyBonus& state);

private:
    Cell<bool> isUsed;
};

/// The ladder of daily bonuses.
class DailyBonuses : public DictionaryBase<DailyBonus> {
public:
    /// Sends after every sync.
    const EmptyStream& UpdateStream() const { return updateStream; }
    const std::vector<DailyBonus*>& GetOffers() const { return ladder; }
    /// Creates an open bonus, outside the ladder, if none is held.
    DailyBonus& GetOffer(int id) { return Get(id); }
    /// Whether a bonus is still open.
    const ICell<bool>& HasActiveOffers() const { return hasActiveOffers; }
    /// The first open bonus, or else the last one; null for an empty ladder.
    const ICell<DailyBonus*>& CurrentOffer() const { return currentOffer; }
    /// Its position in the ladder; -1 for an empty ladder.
    int CurrentOfferId() const { return currentPosition; }

    void OnSync(const Net::Rest::StateUser& user);

private:
    std::vector<DailyBonus*> ladder;
    int currentPosition = -1;
    EmptyStream updateStream;
    Cell<bool> hasActiveOffers;
    Cell<DailyBonus*> currentOffer;
};

} // namespace GameCore::Data::ProfileModel
