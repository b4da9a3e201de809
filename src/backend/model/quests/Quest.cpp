/*
 * Mirrors a quest's state from the backend and passes the player's requests on to it. Daily and
 * story quests differ in their configuration table and in the calls they make.
 */
#include "backend/model/quests/Quest.h"

#include "backend/rest/RestClient.h"
#include "config/Config.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/operators/Map.h"

namespace GameCore::Data::ProfileModel {

using Net::Rest::RestClient;

// Numbers instead of flags, so that they can be summed. At most one of the two is 1: a quest that
// turns from completed to rewarded leaves the first count and enters the second.
Quest::Quest(int questId) : BaseElement(questId) {
    completed = Map(state, [](QuestState now) { return now == QuestState::Completed ? 1 : 0; });
    rewarded = Map(state, [](QuestState now) { return now == QuestState::Rewarded ? 1 : 0; });
}

void Quest::OnSync(const Net::Rest::StateDailyQuest& record) {
    canSkip = record.canskip(); // first, since the listeners of the state read it
    state.value(static_cast<QuestState>(record.state()));
    progress.value(record.progress());
}

const Data::DailyQuest* DailyQuest::Config() const { return Config::Inst().DailyQuests.Find(Id()); }

// Sets no state itself; `OnSync` is what writes the new one.
void DailyQuest::Collect(Callback<bool> callback) const {
    RestClient::Inst().CallCollectDailyQuestReward(Id(), callback);
}

void DailyQuest::CompleteForAds() const { RestClient::Inst().CallCompleteDailyQuestForAds(Id()); }

const Data::StoryQuest* StoryQuest::Config() const { return Config::Inst().StoryQuests.Find(Id()); }

void StoryQuest::Collect(Callback<bool> callback) const {
    RestClient::Inst().CallCollectStoryQuestReward(Id(), callback);
}

// Takes no callback, unlike `Collect`, so the caller has to watch the state for the outcome.
void StoryQuest::CompleteForAds() const { RestClient::Inst().CallCompleteStoryQuestForAds(Id()); }

} // namespace GameCore::Data::ProfileModel
