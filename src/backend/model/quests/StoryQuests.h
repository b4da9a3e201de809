#pragma once

#include "backend/model/DictionaryBase.h"
#include "backend/model/quests/Quest.h"

namespace GameCore::Data::ProfileModel {

class StoryQuests : public DictionaryBase<StoryQuest> {
public:
    const ICell<int>& CurrentChapter() const { return currentChapter; }
    /// These count the quests of the last sync.
    const ICell<int>& CompletedQuests() const { return completedQuests; }
    const ICell<int>& RewardedQuests() const { return rewardedQuests; }

    std::vector<StoryQuest*> OfChapter(int chapter) const;

    /// Asks the backend for the chapter's reward.
    void Collect(Callback<bool> callback) const;

    void OnSync(const Net::Rest::StateUser& user);

private:
    Cell<int> currentChapter;
    Cell<int> completedQuests;
    Cell<int> rewardedQuests;
};

} // namespace GameCore::Data::ProfileModel
