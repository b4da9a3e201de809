#include "app/menus/quests/UIStoryQuestsTile.h"

#include "app/common/flow/StateMachine.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/toasts/TilePopupManager.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/menus/quests/QuestDestinations.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {
namespace {

constexpr int LeagueIcon = 20;

void ShowAmount(Engine::SceneObject& view, int amount) {
    view.active(amount > 0);
    SetContent(view.Find<Engine::TextLabel>(Engine::Inactive::Include), amount);
}

} // namespace

// clang-format off
const Engine::FieldTable UIStoryQuestsTile::fields = Engine::Describe<UIStoryQuestsTile>("UIStoryQuestsTile")
    .Extends(QuestTile::fields)
    .Field("Rank", &UIStoryQuestsTile::Rank)
    .Field("RewardGold", &UIStoryQuestsTile::RewardGold)
    .Field("RewardSilver", &UIStoryQuestsTile::RewardSilver)
    .Field("RewardExp", &UIStoryQuestsTile::RewardExp);
// clang-format on

void UIStoryQuestsTile::Init(const Data::ProfileModel::StoryQuest& quest) {
    _quest = &quest;
    config = *quest.Config();
    Icon->sprite(MainResourcesCollection::GetQuest_Icon(config.icon));
    LocalizationManager::Bind(Title, [this] {
        const int target = config.inMinutes ? config.value / 60 : config.value;
        return FormatTerm("StoryQuest_title_" + std::to_string(config.id), target, config.subType);
    });
    Rank->text(config.icon == LeagueIcon ? std::to_string(config.value) : "");
    ShowAmount(*RewardGold, config.rewardGold);
    ShowAmount(*RewardSilver, config.rewardSilver);
    ShowAmount(*RewardExp, config.rewardExp);
    Follow(quest, {config.value, config.isEvent});
}

void UIStoryQuestsTile::ShowState(QuestState state, bool noAds) {
    QuestTile::ShowState(state, noAds);
    object()->active(state != QuestState::Rewarded);
}

void UIStoryQuestsTile::ShowRewardEffect() {
    const auto bar = UIReferenceResources::Instance();
    bar->FlyGold(RewardGold->transform().position(), config.rewardGold);
    bar->FlySilver(RewardSilver->transform().position(), config.rewardSilver);
    bar->FlyExperience(RewardExp->transform().position(), config.rewardExp);
}

void UIStoryQuestsTile::GoToQuest() { QuestDestinations::Open(config); }

void UIStoryQuestsTile::GoToList() {
    StateMachine::State(GameState::StoryQuests);
    TilePopupManager::Instance()->RemovePopups<UIStoryQuestsTile>();
}

} // namespace GameCore::UI
