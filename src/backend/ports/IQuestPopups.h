#pragma once

#include "config/Quests.h"
#include "engine/core/Ambient.h"

#include <vector>

namespace GameCore::Data::ProfileModel {
class DailyQuest;
class StoryQuest;
} // namespace GameCore::Data::ProfileModel

namespace GameCore {

struct ChapterRewardDTO {
    int Chapter = 0;
    std::vector<Data::StoryQuestReward> Rewards;
};

class IQuestPopups : public Engine::Ambient<IQuestPopups> {
public:
    /// Makes the tile of a completed quest, and hands it to the tile popup manager.
    virtual void AddTile(Data::ProfileModel::DailyQuest& quest) = 0;
    virtual void AddTile(Data::ProfileModel::StoryQuest& quest) = 0;

    virtual bool ChapterRewardExists() const = 0;
    /// Queues `UIChapterRewardPopup` as a unique dialog of priority `Normal`.
    virtual void ShowChapterReward(ChapterRewardDTO reward) = 0;
};

} // namespace GameCore
