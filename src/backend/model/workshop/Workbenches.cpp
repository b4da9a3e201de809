/*
 * Keeps one role's benches in step with the user record, along with the daily gift and its
 * countdown. A sync fills the benches and then counts the unlocked ones; a change of that count
 * makes FollowBenches rebuild the summaries of produced items and free benches.
 */
#include "backend/model/workshop/Workbenches.h"

#include "backend/common/TimerInstance.h"
#include "backend/ports/IAdvertising.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Map.h"

#include <algorithm>

namespace GameCore::Data::ProfileModel {

Workbenches::Workbenches(Role ofRole, Profile& profile)
    : DictionaryBase([&profile](int number) { return std::make_shared<Workbench>(number, profile); }),
      role(ofRole) {
    // Built once on the hasFreeBench cell, whose input FollowBenches replaces later.
    hasEmptyWorkbench = MergeAllTrue(
        hasFreeBench, role == Role::Maniac ? profile.HasItemsManiac() : profile.HasItemsSurvivor());
    dailyGiftTimeRemaining = TimerInstance::Inst().Countdown(syncedGiftTime);
    hasDailyGift = Map(dailyGiftTimeRemaining, [](int seconds) { return seconds < 1; });
    slots.OnChanged([this] { FollowBenches(); }).AddTo(connections);
}

void Workbenches::FollowBenches() {
    const auto isFree = [](WorkbenchState state) { return state == WorkbenchState::Free; };
    hasProducedItems.SetInputCell(
        MergeAnyTrue(CellsOf(GetAll(), &Workbench::ItemsCount), [](int count) { return count > 0; }));
    hasFreeBench.SetInputCell(MergeAnyTrue(CellsOf(GetAll(), &Workbench::CurrentState), isFree));
}

void Workbenches::GetDailyGift(Callback<> callback) {
    const auto collect = [this, callback] {
        // Runs before the request goes out, so it can't rely on the gift having arrived.
        callback();
        Net::Rest::RestClient::Inst().CallGetDailyGift(role);
    };
    IAdvertising::Current().ShowDailyGiftAd({connections, collect});
}

void Workbenches::OnSync(const Net::Rest::StateUser& user) {
    const bool maniac = role == Role::Maniac;
    maniac ? Fill(user.maniacworkbenches()) : Fill(user.survivorworkbenches());
    const auto isUnlocked = [](const Workbench* bench) { return bench->Unlocked().value(); };
    // Must follow Fill, because a changed count has FollowBenches gather the cells of the benches
    // held by then.
    slots.value(static_cast<int>(std::ranges::count_if(GetAll(), isUnlocked)));

    // Without a gift for this role in the record, the former items and countdown stay.
    if (!(maniac ? user.has_maniacdailygift() : user.has_survivordailygift())) return;
    const auto& gift = maniac ? user.maniacdailygift() : user.survivordailygift();
    dailyItems.assign(gift.items().begin(), gift.items().end());
    syncedGiftTime.value(gift.timeremaining());
}

} // namespace GameCore::Data::ProfileModel
