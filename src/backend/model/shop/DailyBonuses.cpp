/*
 * Rebuilds the ladder of daily bonuses from each user record, then works out which bonus is
 * current. The update stream sends last, so its listeners find the new ladder, position and cells.
 */
#include "backend/model/shop/DailyBonuses.h"

#include "config/Config.h"
#include "messages/clientProtocol.pb.h"

#include <algorithm>

namespace GameCore::Data::ProfileModel {

const Data::SpecialOffer* DailyBonus::Config() const { return Config::Inst().SpecialOffers.Find(Id()); }

void DailyBonus::OnSync(const Net::Rest::StateUser::StateDailyBonus& state) { isUsed.value(state.used()); }

void DailyBonuses::OnSync(const Net::Rest::StateUser& user) {
    ladder.clear();
    for (const auto& state : user.dailybonuses()) ladder.emplace_back(&Get(state.id()))->OnSync(state);

    const auto open =
        std::ranges::find_if(ladder, [](const DailyBonus* bonus) { return !bonus->IsUsed().value(); });
    const bool anyOpen = open != ladder.end();
    // Used, used, open gives position 2; three used ones give 3 - 1 = 2 as well. std::ssize is
    // signed, so an empty ladder gives -1 instead of wrapping.
    currentPosition = static_cast<int>(anyOpen ? open - ladder.begin() : std::ssize(ladder) - 1);
    currentOffer.value(ladder.empty() ? nullptr : ladder[currentPosition]);
    hasActiveOffers.value(anyOpen);
    updateStream.Send();
}

} // namespace GameCore::Data::ProfileModel
