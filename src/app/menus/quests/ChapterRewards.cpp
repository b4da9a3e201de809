#include "app/menus/quests/ChapterRewards.h"

#include "backend/profile/Profile.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::UI::ChapterRewards {

int ValueOf(const Data::StoryQuestReward& reward) { return reward.value.empty() ? 0 : reward.value.front(); }

bool IsOwned(const Data::StoryQuestReward& reward) {
    using Reward = Net::Rest::GameConfig::StoryQuestReward;
    Data::Profile& profile = Data::Profile::Current();
    if (reward.type == Reward::Character) return profile.Characters().Get(ValueOf(reward)).Unlocked().value();
    return reward.type == Reward::Map && ValueOf(reward) <= profile.UnlockedMaps().value();
}

} // namespace GameCore::UI::ChapterRewards
