#pragma once

#include <cstdint>
#include <vector>

// Forward declarations: the generated header is large, and this one is included almost everywhere.
namespace GameCore::Net::Rest {
enum GameConfig_DailyQuest_DailyQuestType : int;
enum GameConfig_DailyQuest_ScreenTransition : int;
enum GameConfig_StoryQuest_StoryQuestType : int;
enum GameConfig_StoryQuestReward_StoryChapterRewardType : int;
} // namespace GameCore::Net::Rest

namespace GameCore::Data {

using DailyQuestType = Net::Rest::GameConfig_DailyQuest_DailyQuestType;
using ScreenTransition = Net::Rest::GameConfig_DailyQuest_ScreenTransition;
using StoryQuestType = Net::Rest::GameConfig_StoryQuest_StoryQuestType;
using StoryChapterRewardType = Net::Rest::GameConfig_StoryQuestReward_StoryChapterRewardType;

struct DailyQuest {
    std::int32_t id = 0;
    DailyQuestType type{};
    std::int32_t value = 0;  ///< the goal
    std::int32_t reward = 0; ///< gold
    std::int32_t condition = 0;
    bool watchAds = false; ///< collecting the reward requires an ad
    ScreenTransition jumpTo{};
    bool isEvent = false; ///< its progress is shown as 0/1 or 1/1
};

struct StoryQuest {
    std::int32_t id = 0;
    std::int32_t chapter = 0;
    StoryQuestType type{};
    std::int32_t subType = 0; ///< id of the character, skill or item, by type
    std::int32_t value = 0;   ///< the goal
    std::int32_t rewardGold = 0;
    std::int32_t rewardSilver = 0;
    std::int32_t rewardExp = 0;
    bool isEvent = false;   ///< its progress is shown as 0/1 or 1/1
    bool inMinutes = false; ///< value counts seconds and is shown in minutes
    std::int32_t icon = 0;
};

/// For all quests of a chapter, which may have several.
struct StoryQuestReward {
    std::int32_t id = 0;
    std::int32_t icon = 0;
    std::int32_t chapter = 0;
    StoryChapterRewardType type{};
    std::vector<std::int32_t> value; ///< the first one is the character, the map or the amount, by type
    std::int32_t goldEq = 0;         ///< gold in place of a character or map that the player already has
};

} // namespace GameCore::Data
