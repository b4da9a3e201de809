#include "app/menus/quests/UIDailyQuestsTile.h"

#include "app/common/flow/StateMachine.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/toasts/TilePopupManager.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/StringTools.h"
#include "app/menus/quests/QuestDestinations.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "services/ads/AdsController.h"

namespace GameCore::UI {
namespace {

/// Keeps the label at the text of the cell's value, in the current language.
Subscription BindLocalized(
    const Engine::Handle<Engine::TextLabel>& label,
    const ICell<int>& cell,
    std::function<std::string(int)> text) {
    return cell.Bind([=](int value) { LocalizationManager::Bind(label, [=] { return text(value); }); });
}

std::string RefreshText(int seconds) {
    return FormatTerm("DailyQuest_refresh", StringTools::SecondsToCooldownLocalize(seconds));
}

} // namespace

// clang-format off
const Engine::FieldTable UIDailyQuestsTile::fields = Engine::Describe<UIDailyQuestsTile>("UIDailyQuestsTile")
    .Extends(QuestTile::fields)
    .Field("StateEnabled", &UIDailyQuestsTile::StateEnabled)
    .Field("StateDisabled", &UIDailyQuestsTile::StateDisabled)
    .Field("RewardIcon", &UIDailyQuestsTile::RewardIcon)
    .Field("IconDisabled", &UIDailyQuestsTile::IconDisabled)
    .Field("TitleDisabled", &UIDailyQuestsTile::TitleDisabled)
    .Field("RewardCount", &UIDailyQuestsTile::RewardCount)
    .Field("RefreshLabel", &UIDailyQuestsTile::RefreshLabel)
    .Field("WatchButton", &UIDailyQuestsTile::WatchButton);
// clang-format on

void UIDailyQuestsTile::Init(const Data::ProfileModel::DailyQuest& quest) {
    _quest = &quest;
    config = *quest.Config();
    Icon->sprite(MainResourcesCollection::GetDailyQuest_Icon(config.id));
    IconDisabled->icon(Icon->sprite().icon);
    OnMenuClick(WatchButton, [this] { CollectAfterAd(); });
    BindTexts();
    Follow(quest, {config.value, config.isEvent, config.jumpTo != Data::ScreenTransition{}});
}

void UIDailyQuestsTile::ShowState(QuestState state, bool noAds) {
    QuestTile::ShowState(state, noAds);
    object()->active(state != QuestState::Disabled);
    StateEnabled->active(state != QuestState::Rewarded);
    StateDisabled->active(state == QuestState::Rewarded);

    const bool needsAd = config.watchAds && !noAds;
    SetActiveSafe(WatchButton, isCompleted() && needsAd);
    SetActiveSafe(CollectButton, isCompleted() && !needsAd);
}

void UIDailyQuestsTile::ShowRewardEffect() {
    const int multiplier = Data::Profile::Current().DailyQuests().TodaysMultiplier().value();
    UIReferenceResources::Instance()->FlyGold(RewardIcon->transform().position(), config.reward * multiplier);
}

void UIDailyQuestsTile::GoToQuest() { QuestDestinations::Open(config); }

void UIDailyQuestsTile::GoToList() {
    StateMachine::State(GameState::DailyQuests);
    TilePopupManager::Instance()->RemovePopups<UIDailyQuestsTile>();
}

void UIDailyQuestsTile::BindTexts() {
    auto& quests = Data::Profile::Current().DailyQuests();
    const auto gold = [reward = config.reward](int multiplier) { return multiplier * reward; };
    const auto title = [gold, quest = config](int multiplier) {
        const std::string term = "DailyQuest_title_" + std::to_string(static_cast<int>(quest.type));
        return FormatTerm(term, quest.value, gold(multiplier));
    };
    SetContent(RewardCount, "{0}", quests.TodaysMultiplier(), gold).AddTo(_collector);
    BindLocalized(Title, quests.TodaysMultiplier(), title).AddTo(_collector);
    BindLocalized(TitleDisabled, quests.Multiplier(), title).AddTo(_collector);
    BindLocalized(RefreshLabel, quests.DailyQuestsTimeRemaining(), RefreshText).AddTo(_collector);
}

void UIDailyQuestsTile::CollectAfterAd() {
    if (isCompleted())
        AdsController::ShowRewarded(AdsPlacement::DailyQuest, {_collector, [this] { Collect(); }});
}

} // namespace GameCore::UI
