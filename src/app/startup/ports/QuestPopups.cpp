/*
 * Hands quest news to the UI: a daily or story quest becomes a tile for the toast manager, a
 * chapter reward a dialog of normal priority. Both AddTile overloads go through one template, and
 * differ only in the tile's type and its prefab.
 */
#include "app/startup/ports/QuestPopups.h"

#include "app/common/popups/dialogs/PopupManager.h"
#include "app/common/popups/toasts/TilePopupManager.h"
#include "app/menus/quests/UIChapterRewardPopup.h"
#include "app/menus/quests/UIDailyQuestsTile.h"
#include "app/menus/quests/UIStoryQuestsTile.h"

namespace GameCore {
namespace {

template <class Tile>
void AddQuestToast(std::string_view path, const auto& quest) {
    // A quest without a config is dropped silently, before anything is instantiated.
    if (!quest.Config()) return;
    const auto manager = UI::TilePopupManager::Instance();
    // The prefab has to carry the component that the caller names as Tile, because the result is
    // used at once.
    const auto tile = Engine::Template::Load(path).Instantiate(manager->object())->Get<Tile>();
    tile->Init(quest);
    tile->SetPopupState(); // already now, so that later changes of the quest don't show it
    manager->AddPopup(tile);
}

} // namespace

void QuestPopups::AddTile(Data::ProfileModel::DailyQuest& quest) {
    AddQuestToast<UI::UIDailyQuestsTile>("Prefabs/UI/Quests/DailyToast", quest);
}

void QuestPopups::AddTile(Data::ProfileModel::StoryQuest& quest) {
    AddQuestToast<UI::UIStoryQuestsTile>("Prefabs/UI/Quests/StoryToast", quest);
}

bool QuestPopups::ChapterRewardExists() const { return UI::UIChapterRewardPopup::Exists(); }

void QuestPopups::ShowChapterReward(ChapterRewardDTO reward) {
    UI::PopupManager::Instance()->InitializeDialog<UI::UIChapterRewardPopup>(
        UI::PriorityOfPopupDialog::Normal, std::move(reward));
}

} // namespace GameCore
