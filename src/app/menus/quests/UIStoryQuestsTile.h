#pragma once

#include "app/menus/quests/QuestTile.h"

namespace GameCore::UI {

class UIStoryQuestsTile final : public QuestTile {
public:
    static const Engine::FieldTable fields;

    UIStoryQuestsTile() : QuestTile(QuestType::Story) {}

    /// Call it once, with a quest that is configured.
    void Init(const Data::ProfileModel::StoryQuest& quest);

private:
    void ShowState(QuestState state, bool noAds) override;
    void RequestReward(Callback<bool> onAnswer) override { _quest->Collect(onAnswer); }
    void ShowRewardEffect() override;
    void CompleteForAds() override { _quest->CompleteForAds(); }
    void GoToQuest() override;
    void GoToList() override;

    Engine::Handle<Engine::TextLabel> Rank;
    /// Each is a `ui.Amount`.
    Engine::Handle<Engine::SceneObject> RewardGold, RewardSilver, RewardExp;

    const Data::ProfileModel::StoryQuest* _quest = nullptr;
    Data::StoryQuest config;
};

} // namespace GameCore::UI
