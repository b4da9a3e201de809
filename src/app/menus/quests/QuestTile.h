#pragma once

#include "app/common/popups/toasts/ITilePopup.h"
#include "backend/model/quests/Quest.h"
#include "backend/ports/IMetrics.h"
#include "reactive/ConnectionCollector.h"

namespace Engine {
class Button;
class Image;
class ProgressBar;
class TextLabel;
} // namespace Engine

namespace GameCore::UI {

/// One quest with its progress and the action that fits its state: a row of its screen's list, or the toast
/// that announces its completion. A tile's name is its state's letter and the quest's id, such as "b07", so
/// that a grid ordered by name lists collectable quests first, then open ones, then collected ones.
class QuestTile : public Engine::Component, public ITilePopup {
public:
    static const Engine::FieldTable fields;

    Engine::Handle<Engine::SceneObject> View() const override { return object(); }
    bool IsActual() const override { return isCompleted(); }
    bool ShowTitle() const override { return true; }
    void SetPopupState() override;

protected:
    using QuestState = Data::ProfileModel::QuestState;

    struct Goal {
        int value = 0;
        bool isEvent = false;
        bool hasDestination = true;
    };

    explicit QuestTile(QuestType questType) : type(questType) {}

    void Follow(const Data::ProfileModel::Quest& quest, Goal goal);
    bool isCompleted() const;
    /// Does nothing unless the quest is completed.
    void Collect();

    virtual void ShowState(QuestState state, bool noAds);
    virtual void RequestReward(Callback<bool> onAnswer) = 0;
    virtual void ShowRewardEffect() = 0;
    virtual void CompleteForAds() = 0;
    /// Opens the screen on which the quest is done.
    virtual void GoToQuest() = 0;
    /// Opens the quest's list, and drops the waiting toasts of its kind.
    virtual void GoToList() = 0;

    Engine::Handle<Engine::Image> Icon;
    Engine::Handle<Engine::TextLabel> Title;
    Engine::Handle<Engine::Button> CollectButton;
    ConnectionCollector _collector;

private:
    bool needsFrames() const override { return false; }

    void WireButtons();
    void ShowProgress();
    void SkipForAds();
    void Go();

    Engine::Handle<Engine::ProgressBar> Progress;
    Engine::Handle<Engine::TextLabel> ProgressLabel;
    Engine::Handle<Engine::Button> SkipAdsButton, GoButton, SkipButton;
    Engine::Handle<Engine::SceneObject> Ads, NoAds, Highlight;

    const QuestType type;
    const Data::ProfileModel::Quest* _quest = nullptr; // the profile outlives the screens
    Goal goal;
    bool _isPopup = false;
};

} // namespace GameCore::UI
