#include "app/menus/quests/UIStoryQuestsChapter.h"

#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/menus/quests/ChapterRewards.h"
#include "app/menus/quests/CollectedQuestsBar.h"
#include "app/menus/quests/UIStoryQuestsTile.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"

#include <algorithm>
#include <cmath>

namespace GameCore::UI {
namespace {

void FillRewardSlot(Engine::SceneObject& slot, const Data::StoryQuestReward& reward, bool isLocked) {
    constexpr int GoldIcon = 4;
    const bool isOwned = ChapterRewards::IsOwned(reward);
    const auto image = slot.Find<Engine::Image>(Engine::Inactive::Include);
    image->sprite(MainResourcesCollection::GetQuestReward_Icon(isOwned ? GoldIcon : reward.icon));
    image->isGrey = isLocked;

    const std::string term = "StoryQuest_reward_" + std::to_string(isOwned ? 0 : reward.id);
    LocalizationManager::Bind(
        slot.Find<Engine::TextLabel>(Engine::Inactive::Include),
        [term, gold = reward.goldEq] { return FormatTerm(term, gold); });
}

} // namespace

// clang-format off
const Engine::FieldTable UIStoryQuestsChapter::fields = Engine::Describe<UIStoryQuestsChapter>("UIStoryQuestsChapter")
    .Field("Content", &UIStoryQuestsChapter::Content)
    .Field("ChapterLabel", &UIStoryQuestsChapter::ChapterLabel)
    .Field("Rewards", &UIStoryQuestsChapter::Rewards)
    .Field("Lock", &UIStoryQuestsChapter::Lock)
    .Field("LockedLabel", &UIStoryQuestsChapter::LockedLabel)
    .Field("Grid", &UIStoryQuestsChapter::Grid)
    .Field("Collected", &UIStoryQuestsChapter::Collected)
    .Field("tile", &UIStoryQuestsChapter::tile);
// clang-format on

void UIStoryQuestsChapter::onCreate() {
    const auto panel = object()->Get<Engine::Widget>();
    Content->onResized.Add([this, panel] { panel->height(std::max(panel->height(), Content->height())); });
}

void UIStoryQuestsChapter::onFrame() {
    constexpr float Rate = 15;
    const auto panel = object()->Get<Engine::Widget>();
    const float share = std::min(Rate * clock().frameTime(), 1.f);
    // Rounded down, so that it arrives.
    panel->height(std::floor(std::lerp(panel->height(), Content->height(), share)));
}

void UIStoryQuestsChapter::Init(int id, ChapterState state) {
    const bool isActive = state == ChapterState::Active;
    SetContent(ChapterLabel, id);
    ShowRewards(id, !isActive);
    Lock->active(!isActive);
    LockedLabel->active(state == ChapterState::Locked);
    Grid->active(isActive);
    SetActiveSafe(Collected, isActive);
    if (isActive) ShowQuests(id);
}

void UIStoryQuestsChapter::ShowRewards(int id, bool isLocked) {
    std::vector<const Data::StoryQuestReward*> rewards; // from the last to the first
    for (const auto& [rewardId, reward] : Data::Config::Inst().StoryQuestRewards) {
        if (reward.chapter == id) rewards.insert(rewards.begin(), &reward);
    }
    for (std::size_t i = 0; i < Rewards.size(); ++i) {
        Rewards[i]->active(i < rewards.size());
        if (i < rewards.size()) FillRewardSlot(*Rewards[i], *rewards[i], isLocked);
    }
}

void UIStoryQuestsChapter::ShowQuests(int id) {
    const auto& story = Data::Profile::Current().StoryQuests();
    const auto quests = story.OfChapter(id);
    for (const auto* quest : quests) tile.Instantiate(Grid)->Get<UIStoryQuestsTile>()->Init(*quest);

    const int total = static_cast<int>(quests.size());
    story.RewardedQuests()
        .Bind([this, total](int count) { Collected->Show(count, total); })
        .AddTo(_collector);
}

} // namespace GameCore::UI
