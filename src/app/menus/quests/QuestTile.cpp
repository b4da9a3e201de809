#include "app/menus/quests/QuestTile.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "backend/profile/Profile.h"
#include "backend/rest/RestClient.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "reactive/bindings/ReactiveUI.h"
#include "services/ads/AdsController.h"
#include "services/analytics/GameMetrics.h"

#include <algorithm>

namespace GameCore::UI {
namespace {

std::string TileName(Data::ProfileModel::QuestState state, int id) {
    constexpr std::array<std::string_view, 4> letters{"", "b", "a", "c"};
    return Engine::Format("{0}{1}{2}", letters.at(static_cast<std::size_t>(state)), id < 10 ? "0" : "", id);
}

} // namespace

// clang-format off
const Engine::FieldTable QuestTile::fields = Engine::Describe<QuestTile>("QuestTile")
    .Field("QuestIcon", &QuestTile::Icon)
    .Field("Title", &QuestTile::Title)
    .Field("Progress", &QuestTile::Progress)
    .Field("ProgressLabel", &QuestTile::ProgressLabel)
    .Field("CollectButton", &QuestTile::CollectButton)
    .Field("SkipAdsButton", &QuestTile::SkipAdsButton)
    .Field("GoButton", &QuestTile::GoButton)
    .Field("SkipButton", &QuestTile::SkipButton)
    .Field("Ads", &QuestTile::Ads)
    .Field("NoAds", &QuestTile::NoAds)
    .Field("Highlight", &QuestTile::Highlight);
// clang-format on

void QuestTile::SetPopupState() {
    _isPopup = true;
    _collector.Dispose();
    // Also hides the buttons that a subclass adds.
    for (const auto& button : object()->FindAll<Engine::Button>(Engine::Inactive::Include))
        SetActiveSafe(button, button == GoButton);
}

void QuestTile::Follow(const Data::ProfileModel::Quest& quest, Goal questGoal) {
    _quest = &quest;
    goal = questGoal;
    WireButtons();

    const auto& noAds = Data::Profile::Current().NoAds();
    const auto show = [this, &noAds](auto) { ShowState(_quest->State().value(), noAds.value()); };
    quest.State().Bind(show).AddTo(_collector);
    noAds.ListenUpdates(show).AddTo(_collector);
    quest.Progress().ListenUpdates([this](int) { ShowProgress(); }).AddTo(_collector);
}

bool QuestTile::isCompleted() const { return _quest->State().value() == QuestState::Completed; }

void QuestTile::Collect() {
    if (!isCompleted()) return;
    AudioManager::Play(AudioList::MenuBuyItem);
    const auto onAnswer = [this](bool isCollected) {
        if (isCollected) ShowRewardEffect();
    };
    RequestReward({_collector, onAnswer});
}

void QuestTile::ShowState(QuestState state, bool noAds) {
    const bool isOpen = state == QuestState::NotCompleted;
    object()->name(TileName(state, _quest->Id()));
    if (state == QuestState::Rewarded) {
        // The list moves up: a second tap on "Collect" must not start an advert, or leave the screen.
        for (const auto& button : object()->parent()->FindAll<Engine::Button>(Engine::Inactive::Include))
            if (button->object()->name() != "CollectButton") button->IgnoreTaps(0.5);
    }
    Highlight->active(state == QuestState::Completed);
    SetActiveSafe(CollectButton, state == QuestState::Completed);
    SetActiveSafe(SkipAdsButton, isOpen && _quest->CanSkip());
    SetActiveSafe(GoButton, isOpen && !_quest->CanSkip() && goal.hasDestination);
    Ads->active(!noAds);
    NoAds->active(noAds);
    ShowProgress();
}

void QuestTile::WireButtons() {
    CollectButton->onClick.Add(this, &QuestTile::Collect);
    OnMenuClick(SkipAdsButton, [this] { SkipForAds(); });
    OnMenuClick(GoButton, [this] { Go(); });
    OnTesterClick(SkipButton, [this] {
        Net::Rest::RestClient::Inst().CallAdminSkipQuest(_quest->Id(), type == QuestType::Story);
    });
}

void QuestTile::ShowProgress() {
    const int target = goal.isEvent ? 1 : goal.value;
    int reached = goal.isEvent ? 0 : _quest->Progress().value();
    if (type == QuestType::Story) reached = std::min(reached, target);
    if (isCompleted()) reached = target;
    Progress->value(static_cast<float>(reached) / static_cast<float>(std::max(target, 1)));
    ProgressLabel->text(Engine::Format("{0}/{1}", reached, target));
}

void QuestTile::SkipForAds() {
    const auto placement =
        type == QuestType::Story ? AdsPlacement::SkipStoryQuest : AdsPlacement::SkipDailyQuest;
    const auto finish = [this, placement] {
        CompleteForAds();
        Statistics::GameMetrics::SendQuest(type, "completed", _quest->Id(), true);
        Statistics::GameMetrics::SendRewardedAds(ToText(placement), std::to_string(_quest->Id()));
    };
    AdsController::ShowRewarded(placement, {_collector, finish});
}

void QuestTile::Go() {
    if (!_isPopup) return GoToQuest();
    GoToList();
    OnForceClose.Raise();
}

} // namespace GameCore::UI
