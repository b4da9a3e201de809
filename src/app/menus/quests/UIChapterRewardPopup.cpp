#include "app/menus/quests/UIChapterRewardPopup.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/menus/quests/ChapterRewards.h"
#include "backend/ports/IQuestPopups.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "messages/clientProtocol.pb.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {
namespace {

void ShowInCard(Engine::SceneObject& card, std::string_view imageName, Engine::Sprite sprite) {
    const auto image = card.FindNamed(imageName, Engine::Inactive::Include)->Get<Engine::Image>();
    sprite.shape = image->shape();
    image->sprite(sprite);
    image->object()->active(true);
}

void FillGold(Engine::SceneObject& card, int gold) {
    const int icon = UIChapterRewardPopup::GetGoldIcon(gold);
    ShowInCard(card, "Picture", MainResourcesCollection::GetChapterGold_Icon(icon));
    LocalizationManager::Bind(
        card.Find<Engine::TextLabel>(), [gold] { return FormatTerm("LevelUp_reward_gold", gold); });
}

void FillMap(Engine::SceneObject& card, int map) {
    ShowInCard(card, "Picture", MainResourcesCollection::GetChapterMap_Icon(map));
    card.Find<Engine::TextLabel>()->term("LoadingScreen_LevelName_" + std::to_string(map));
}

void FillCharacter(Engine::SceneObject& card, int id) {
    ShowInCard(card, "Figure", MainResourcesCollection::GetCharacterPhotoCard(id));
    CharacterDescription::SetTearmNameById(id, *card.Find<Engine::TextLabel>());
}

void FillReward(Engine::SceneObject& card, const Data::StoryQuestReward& reward) {
    using Reward = Net::Rest::GameConfig::StoryQuestReward;
    const int value = ChapterRewards::ValueOf(reward);
    if (ChapterRewards::IsOwned(reward)) return FillGold(card, reward.goldEq);
    if (reward.type == Reward::Gold) return FillGold(card, value);
    if (reward.type == Reward::Character) return FillCharacter(card, value);
    if (reward.type == Reward::Map) FillMap(card, value);
}

} // namespace

// clang-format off
const Engine::FieldTable UIChapterRewardPopup::fields = Engine::Describe<UIChapterRewardPopup>("UIChapterRewardPopup")
    .Field("Title", &UIChapterRewardPopup::Title)
    .Field("Rewards", &UIChapterRewardPopup::Rewards)
    .Field("CollectButton", &UIChapterRewardPopup::CollectButton);
// clang-format on

int UIChapterRewardPopup::GetGoldIcon(int gold) {
    for (int icon = 1; const int most : {100, 350, 600, 1000}) {
        if (gold <= most) return icon;
        ++icon;
    }
    return 0;
}

void UIChapterRewardPopup::onStart() {
    const ChapterRewardDTO& chapter = *DTO<ChapterRewardDTO>();
    AudioManager::Play(AudioList::MenuCharNewLevel, 0.2f);
    LocalizationManager::Bind(
        Title, [number = chapter.Chapter] { return FormatTerm("ChapterRewards_title", number); });
    for (std::size_t i = 0; i < std::min(Rewards.size(), chapter.Rewards.size()); ++i)
        FillReward(*Rewards[i], chapter.Rewards[i]);
    CollectButton->onClick.Add(this, &UIChapterRewardPopup::Collect);
}

void UIChapterRewardPopup::Collect() {
    CollectButton->interactable = false; // a second request would be refused
    AudioManager::Play(AudioList::MenuBuyItem);
    const auto onAnswer = [this](bool) {
        StateMachine::State(GameState::StoryQuests);
        Close();
    };
    Data::Profile::Current().StoryQuests().Collect({connections, onAnswer});
}

} // namespace GameCore::UI
