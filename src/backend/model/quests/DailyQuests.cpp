/*
 * Keeps the daily quests, the countdown to their reset and the counts from which the reward
 * multiplier follows. The count cells are built on first request, so the quests should have been
 * synced by then.
 */
#include "backend/model/quests/DailyQuests.h"

#include "backend/common/TimerInstance.h"
#include "config/Config.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Aggregates.h"
#include "reactive/operators/Map.h"

namespace GameCore::Data::ProfileModel {
namespace {

// With thresholds of 3 and 6, for example, 2 rewarded quests give 1, 3 to 5 give 2, and 6 give 3.
int MultiplierFor(int rewarded) {
    if (rewarded < Config::Inst().GetCommonProp(CommonProp::DailyQuestsX2)) return 1;
    return rewarded >= Config::Inst().GetCommonProp(CommonProp::DailyQuestsX3) ? 3 : 2;
}

} // namespace

DailyQuests::DailyQuests() : timeRemaining(TimerInstance::Inst().Countdown(syncedTimeRemaining)) {}

const ICell<int>& DailyQuests::CompletedQuests() {
    if (!completedQuests) completedQuests = MergeSum(CellsOf(GetAll(), &Quest::Completed));
    return completedQuests;
}

const ICell<int>& DailyQuests::RewardedQuests() {
    if (!rewardedQuests) rewardedQuests = MergeSum(CellsOf(GetAll(), &Quest::Rewarded));
    return rewardedQuests;
}

const ICell<int>& DailyQuests::Multiplier() {
    // Also fixes the set of counted quests, through `RewardedQuests`.
    if (!multiplier) multiplier = Map(RewardedQuests(), &MultiplierFor);
    return multiplier;
}

void DailyQuests::OnSync(const Net::Rest::StateUser& user) {
    todaysMultiplier.value(user.dailyquestsmultiplier());
    syncedTimeRemaining.value(user.dailyquestsresettimeremaining());
    // The id is in the record itself, so `Fill`, which expects map entries, doesn't apply. Quests
    // that aren't named keep their state.
    for (const auto& record : user.dailyquests()) Get(record.id()).OnSync(record);
}

} // namespace GameCore::Data::ProfileModel
