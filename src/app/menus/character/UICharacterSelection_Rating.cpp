/*
 * Shows three figures of the selected character and opens a help dialog for two of them.
 * `OnCharacterChanged` binds the figures to the character's cells, so they follow later changes
 * without another call. The buttons are wired once, in `onCreate`, and are not tied to any one
 * character.
 */
#include "app/menus/character/UICharacterSelection_Rating.h"

#include "app/common/kit/MenuClick.h"
#include "app/common/kit/UIRatingStars.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/menus/main/UIHelpReference.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UICharacterSelection_Rating::fields = Engine::Describe<UICharacterSelection_Rating>("UICharacterSelection_Rating")
    .Field("levelBtn", &UICharacterSelection_Rating::levelBtn)
    .Field("rankBtn", &UICharacterSelection_Rating::rankBtn)
    .Field("level", &UICharacterSelection_Rating::level)
    .Field("rank", &UICharacterSelection_Rating::rank)
    .Field("stars", &UICharacterSelection_Rating::stars);
// clang-format on

void UICharacterSelection_Rating::onCreate() {
    OnMenuClick(levelBtn, [] { Explain(PopupType::HelpOfLevel); });
    OnMenuClick(rankBtn, [] { Explain(PopupType::HelpOfRank); });
    CharacterFollower::onCreate();
}

void UICharacterSelection_Rating::OnCharacterChanged(Character& character, IConnectionCollector& bindings) {
    SetContent(level, character.Level()).AddTo(bindings);
    // The label called `rank` shows the character's league.
    SetContent(rank, character.League()).AddTo(bindings);
    character.Rating().Bind([this](int rating) { stars->UpdateStars(rating); }).AddTo(bindings);
}

void UICharacterSelection_Rating::Explain(PopupType topic) {
    // The character is looked up at the tap, so the handlers need not be renewed when the
    // selection changes. One dialog class serves both topics, told apart by the popup type, and it
    // receives a pointer to the character.
    PopupManager::Instance()->InitializeDialog<UIHelpReference>(
        PriorityOfPopupDialog::Normal, HelpReferenceDTO{&shownCharacter()}, topic);
}

} // namespace GameCore::UI
