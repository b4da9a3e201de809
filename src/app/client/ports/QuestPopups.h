/*
 * Fulfils the quest popup interface without showing anything: tiles and rewards are ignored, and a
 * chapter reward is always reported as absent.
 */
#pragma once

#include "backend/ports/IQuestPopups.h"

namespace GameCore {

class QuestPopups final : public IQuestPopups {
public:
    void AddTile(Data::ProfileModel::DailyQuest&) override {}
    void AddTile(Data::ProfileModel::StoryQuest&) override {}
    bool ChapterRewardExists() const override { return false; }
    void ShowChapterReward(ChapterRewardDTO) override {}
};

} // namespace GameCore
