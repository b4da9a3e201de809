#pragma once

#include "standin/backend/Player.h"

#include <functional>

/// Daily quests, and the story, of which the account holds only the current chapter.
namespace Standin::Quests {

using Daily = Rest::GameConfig::DailyQuest;
using Story = Rest::GameConfig::StoryQuest;

/// Replaces the daily quests. The rewards collected the day before set the multiplier.
void StartDay(Player& player, bool playedYesterday);
void StartChapter(Player& player, int chapter);
/// Updates the quests whose progress is a fact of the account, such as a level. Also continues a finished
/// story that has got another chapter.
void Review(Player& player);

void Advance(Player& player, Daily::DailyQuestType type, int amount);
/// A quest that names a subject counts only for that one.
void Advance(Player& player, Story::StoryQuestType type, int amount, int subject = 0);
/// Completes the quests of this type whose goal `isMet` accepts.
void CompleteIf(Player& player, Story::StoryQuestType type, const std::function<bool(int goal)>& isMet);
void Complete(Player& player, int id, bool isStory);

void CollectDaily(Player& player, const Rest::User::DailyQuests::CollectReward& request);
/// The id 0 collects the chapter's rewards and starts the next chapter.
void CollectStory(Player& player, const Rest::User::DailyQuests::CollectReward& request);
void SkipForAds(Player& player, int id, bool isStory);

} // namespace Standin::Quests
