#pragma once

#include "backend/model/DictionaryBase.h"
#include "backend/model/quests/Quest.h"

namespace GameCore::Data::ProfileModel {

class DailyQuests : public DictionaryBase<DailyQuest> {
public:
    DailyQuests();

    /// Seconds until the daily reset; it goes on below 0.
    const ICell<int>& DailyQuestsTimeRemaining() const { return timeRemaining; }
    /// As the backend reports it.
    const ICell<int>& TodaysMultiplier() const { return todaysMultiplier; }

    /// These count the quests that are held at their first call, and no later ones.
    const ICell<int>& CompletedQuests();
    const ICell<int>& RewardedQuests();
    /// What collecting has earned: 1 to 3.
    const ICell<int>& Multiplier();

    void OnSync(const Net::Rest::StateUser& user);

private:
    Cell<int> syncedTimeRemaining;
    Cell<int> todaysMultiplier;
    DerivedCell<int> timeRemaining;
    DerivedCell<int> completedQuests;
    DerivedCell<int> rewardedQuests;
    DerivedCell<int> multiplier;
};

} // namespace GameCore::Data::ProfileModel
