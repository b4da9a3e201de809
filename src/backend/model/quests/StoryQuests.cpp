/*
 * Applies a user record to the story quests held here and tallies them into the cells for the
 * chapter and for completed and rewarded quests. Chapter lookups go through each quest's
 * configuration.
 */
#include "backend/model/quests/StoryQuests.h"

#include "backend/rest/RestClient.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::Data::ProfileModel {

std::vector<StoryQuest*> StoryQuests::OfChapter(int chapter) const {
    auto quests = GetAll();
    std::erase_if(quests, [chapter](const StoryQuest* quest) {
        return !quest->Config() || quest->Config()->chapter != chapter;
    });
    return quests;
}

void StoryQuests::Collect(Callback<bool> callback) const {
    constexpr int WholeChapter = 0;
    Net::Rest::RestClient::Inst().CallCollectStoryQuestReward(WholeChapter, callback);
}

void StoryQuests::OnSync(const Net::Rest::StateUser& user) {
    int chapter = 0;
    int completed = 0;
    int rewarded = 0;
    for (const auto& record : user.storyquests()) {
        StoryQuest& quest = Get(record.id());
        quest.OnSync(record);
        // The last configured quest of the record decides the chapter. Quests without a
        // configuration still count in the sums below, and a record without quests publishes 0 in
        // all three cells.
        if (quest.Config()) chapter = quest.Config()->chapter;
        completed += quest.Completed().value();
        rewarded += quest.Rewarded().value();
    }
    currentChapter.value(chapter);
    completedQuests.value(completed);
    rewardedQuests.value(rewarded);
}

} // namespace GameCore::Data::ProfileModel
