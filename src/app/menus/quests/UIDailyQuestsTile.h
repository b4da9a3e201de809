#pragma once

#include "app/menus/quests/QuestTile.h"

namespace GameCore::UI {

class UIDailyQuestsTile final : public QuestTile {
public:
    static const Engine::FieldTable fields;

    UIDailyQuestsTile() : QuestTile(QuestType::Daily) {}

    /// Call it once, with a quest that is configured.
    void Init(const Data::ProfileModel::DailyQuest& quest);

private:
    void ShowState(QuestState state, bool noAds) override;
    void RequestReward(Callback<bool> onAnswer) override { _quest->Collect(onAnswer); }
    void ShowRewardEffect() override;
    void CompleteForAds() override { _quest->CompleteForAds(); }
    void GoToQuest() override;
    void GoToList() override;

    void BindTexts();
    void CollectAfterAd();

    Engine::Handle<Engine::SceneObject> StateEnabled, StateDisabled, RewardIcon;
    Engine::Handle<Engine::Image> IconDisabled;
    Engine::Handle<Engine::TextLabel> TitleDisabled, RewardCount, RefreshLabel;
    Engine::Handle<Engine::Button> WatchButton;

    const Data::ProfileModel::DailyQuest* _quest = nullptr;
    Data::DailyQuest config;
};

} // namespace GameCore::UI
