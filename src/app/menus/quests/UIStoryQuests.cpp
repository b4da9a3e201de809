#include "app/menus/quests/UIStoryQuests.h"

#include "app/common/pictures/MainResourcesCollection.h"
#include "app/menus/quests/UIStoryQuestsChapter.h"
#include "backend/controllers/QuestsController.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

#include <set>

namespace GameCore::UI {
namespace {

/// Those that have quests.
std::set<int> ChaptersFrom(int first) {
    std::set<int> chapters;
    for (const auto& [id, quest] : Data::Config::Inst().StoryQuests)
        if (quest.chapter >= first) chapters.insert(quest.chapter);
    return chapters;
}

} // namespace

// clang-format off
const Engine::FieldTable UIStoryQuests::fields = Engine::Describe<UIStoryQuests>("UIStoryQuests")
    .Extends(QuestScreen::fields)
    .Field("PagePicture", &UIStoryQuests::PagePicture)
    .Field("PageTitle", &UIStoryQuests::PageTitle)
    .Field("PageText", &UIStoryQuests::PageText)
    .Field("Chapters", &UIStoryQuests::Chapters)
    .Field("StoryComplete", &UIStoryQuests::StoryComplete)
    .Field("chapter", &UIStoryQuests::chapter);
// clang-format on

void UIStoryQuests::onEnable() {
    QuestScreen::onEnable();
    // The story can't go on without the reward, and the back key may have closed its dialog.
    Data::Quests::QuestsController::OfferChapterReward();
}

void UIStoryQuests::Follow(Data::Profile& profile) {
    const auto show = [this](int current) {
        ShowPage(current);
        ReloadQuests(current);
    };
    profile.StoryQuests().CurrentChapter().Bind(show).AddTo(_collector);
}

void UIStoryQuests::ShowPage(int current) {
    PagePicture->picture(MainResourcesCollection::GetChapterBackground_Icon(current).picture);
    PageTitle->term("StoryQuest_chapter_" + std::to_string(current));
    PageText->term("StoryQuest_story_" + std::to_string(current));
}

void UIStoryQuests::ReloadQuests(int current) {
    for (const auto& old : Chapters->children()) old->Destroy();
    StoryComplete->active(current == 0);
    if (current == 0) return;
    auto state = ChapterState::Active;
    for (const int id : ChaptersFrom(current)) {
        chapter.Instantiate(Chapters)->Get<UIStoryQuestsChapter>()->Init(id, state);
        state = state == ChapterState::Active ? ChapterState::Locked : ChapterState::Locked2;
    }
}

} // namespace GameCore::UI
