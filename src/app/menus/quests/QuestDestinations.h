#pragma once

#include "config/Quests.h"

/// Opens the screen or dialog in which a quest is done, if it has one.
namespace GameCore::UI::QuestDestinations {

void Open(const Data::DailyQuest& quest);
void Open(const Data::StoryQuest& quest);

} // namespace GameCore::UI::QuestDestinations
