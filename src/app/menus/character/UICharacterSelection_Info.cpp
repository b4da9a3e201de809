/*
 * Fills the page about the selected character with a photo and localized texts.
 * `OnCharacterChanged` replaces the whole content for each character it is given, and needs no
 * bindings because it reads nothing that it follows afterwards. The story returns to its starting
 * position both there and when the page is enabled.
 */
#include "app/menus/character/UICharacterSelection_Info.h"

#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/UII2Localize.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/controls/ScrollView.h"

namespace GameCore::UI {
namespace {

// Both terms are kept in the lambda and looked up when it runs: first the value is localized, then
// it is put into the localized pattern.
void ShowEntry(
    const Engine::Handle<Engine::TextLabel>& label, std::string patternTerm, std::string valueTerm) {
    LocalizationManager::Bind(label, [pattern = std::move(patternTerm), value = std::move(valueTerm)] {
        return FormatTerm(pattern, UII2Localize::GetLocalization(value));
    });
}

} // namespace

// clang-format off
const Engine::FieldTable UICharacterSelection_Info::fields = Engine::Describe<UICharacterSelection_Info>("UICharacterSelection_Info")
    .Field("photoCard", &UICharacterSelection_Info::photoCard)
    .Field("title", &UICharacterSelection_Info::title)
    .Field("fullName", &UICharacterSelection_Info::fullName)
    .Field("profession", &UICharacterSelection_Info::profession)
    .Field("description", &UICharacterSelection_Info::description)
    .Field("story", &UICharacterSelection_Info::story);
// clang-format on

void UICharacterSelection_Info::onEnable() { story->ResetPosition(); }

void UICharacterSelection_Info::OnCharacterChanged(Character& character, IConnectionCollector&) {
    const int id = character.Id();
    photoCard->picture(MainResourcesCollection::GetCharacterPhotoCard(id).picture);
    LocalizationManager::Bind(title, [id] { return FormatTerm("CharacterSelection_Info_header", id); });
    ShowEntry(fullName, "CharactreSelection_Info_name", CharacterDescription::tagFullName(id));
    ShowEntry(profession, "CharactreSelection_Info_nProfession", CharacterDescription::tagProfession(id));
    // The entry is filled for either role but visible for survivors only, so it has to be set both
    // ways whenever the character changes.
    profession->object()->active(character.Role() == Data::Role::Survivor);
    description->term(CharacterDescription::tagDescription(id));
    // The character can change while the page stays enabled, when `onEnable` does not run.
    story->ResetPosition();
}

} // namespace GameCore::UI
