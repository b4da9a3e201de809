#pragma once

/// Turns the changes of quests into tiles, analytics events and the chapter's reward dialog.
namespace GameCore::Data::Quests::QuestsController {

/// These watch the current profile for as long as it lives: call them once for each.
void PrepareDailyQuests();
void PrepareStoryQuests();
/// Opens the chapter's reward dialog if all its quests are collected and the dialog isn't open.
void OfferChapterReward();

/// Whether the day for which the daily quests were last reported as assigned is over.
bool CanSendDailyQuest();
void SaveDailyQuestSendTime();

} // namespace GameCore::Data::Quests::QuestsController
