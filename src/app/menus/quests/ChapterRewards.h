#pragma once

#include "config/Quests.h"

namespace GameCore::UI::ChapterRewards {

/// The id of the character, the number of the map, or the amount of gold.
int ValueOf(const Data::StoryQuestReward& reward);
/// Whether the player already has the reward's character or map, and gets its `goldEq` instead.
bool IsOwned(const Data::StoryQuestReward& reward);

} // namespace GameCore::UI::ChapterRewards
