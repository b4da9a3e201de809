/*
 * Announces a level gained: it plays a fanfare, fills a card for the character named in the
 * dialog's arguments and adds one row for each attribute of that character's role. The character
 * is looked up in the current profile, but the level shown is the one from the arguments. Closing
 * the dialog leads on to the character's parameters.
 */
#include "app/menus/profile/UILevelUp.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/text/CharacterDescription.h"
#include "app/menus/character/CharacterDestinations.h"
#include "app/menus/upgrades/UICharacterSelection_Parametr_Cell.h"
#include "backend/profile/Profile.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UILevelUp::fields = Engine::Describe<UILevelUp>("UILevelUp")
    .Field("maniacInterface", &UILevelUp::maniacInterface)
    .Field("survivorInterface", &UILevelUp::survivorInterface)
    .Field("photoCard", &UILevelUp::photoCard)
    .Field("labelName", &UILevelUp::labelName)
    .Field("labelLevel", &UILevelUp::labelLevel)
    .Field("pref", &UILevelUp::pref)
    .Field("btnClose", &UILevelUp::btnClose);
// clang-format on

void UILevelUp::onStart() {
    constexpr float FanfareDelay = 0.2f;
    AudioManager::Play(AudioList::MenuUserNewLevel, FanfareDelay);

    // The id and level are copied out of the arguments, which must be present because the pointer
    // is followed unchecked.
    const auto [id, level] = *DTO<LevelUpDTO>();
    Character& character = Data::Profile::Current().Characters().Get(id);
    ShowCharacter(character, level);
    InitParametrsCells(character);
    // The handler keeps a reference to the profile's character, which must therefore live as long
    // as the button can be clicked. After `Close()` it uses only that character and no member of
    // the dialog.
    OnMenuClick(btnClose, [this, &character] {
        Close();
        CharacterDestinations::OpenParameters(character.Role(), character.Id());
    });
}

void UILevelUp::ShowCharacter(const Character& character, int level) {
    // Both interfaces are set explicitly, so exactly one shows for either role, whatever the scene
    // had switched on.
    maniacInterface->active(character.Role() == Data::Role::Maniac);
    survivorInterface->active(character.Role() == Data::Role::Survivor);
    photoCard->picture(MainResourcesCollection::GetCharacterImageHd(character.Id()).picture);
    CharacterDescription::SetTearmNameById(character.Id(), *labelName);
    labelLevel->text(std::to_string(level));
}

void UILevelUp::InitParametrsCells(Character& character) {
    // The index counts from 0 in the order of the configuration, so the first attribute gets 0 and
    // the second 1. Earlier rows aren't removed, so a second call would add them all again.
    for (int index = 0;
         const auto* attribute : Data::Config::Inst().GetCharacterAttributesByRole(character.Role())) {
        // `pref` serves as the pattern and isn't filled itself. Its clones join the same parent
        // and are switched on explicitly, so the pattern can stay hidden.
        const auto row = pref->Clone(pref->parent());
        row->active(true);
        row->Get<UICharacterSelection_Parametr_Cell>()->Init(*attribute, character, index++);
    }
}

} // namespace GameCore::UI
