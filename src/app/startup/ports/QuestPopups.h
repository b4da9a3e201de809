/*
 * Implements the backend's port for quest popups, so that backend code can show them without
 * including any UI header.
 */
#pragma once

#include "backend/ports/IQuestPopups.h"

namespace GameCore {

class QuestPopups final : public IQuestPopups {
public:
    void AddTile(Data::ProfileModel::DailyQuest& quest) override;
    void AddTile(Data::ProfileModel::StoryQuest& quest) override;
    bool ChapterRewardExists() const override;
    void ShowChapterReward(ChapterRewardDTO reward) override;
};

} // namespace GameCore
