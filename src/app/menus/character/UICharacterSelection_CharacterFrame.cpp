/*
 * Draws one character of the strip and turns a tap into a selection. `Init` points the frame at a
 * character or at none, `Show` fills in what stays fixed and binds what can change, and
 * `ShowState` derives the lock, highlight and brightness from two flags. A tap only asks the
 * screen to select the character; the highlight comes back through the screen's
 * `characterSelected` cell, which also lets the formerly selected frame dim itself.
 */
#include "app/menus/character/UICharacterSelection_CharacterFrame.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/pictures/ColorCollection.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/character/UICharacterSelection.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {
namespace {

constexpr float InactiveAvatar = 0.9f;
constexpr float LockedAvatar = 0.25f;
constexpr float InactiveCaption = 0.5f;

// Alpha stays at 1, so a dimmed part turns darker and not transparent.
Engine::Color Brightness(float grey) { return {grey, grey, grey, 1}; }

} // namespace

// clang-format off
const Engine::FieldTable UICharacterSelection_CharacterFrame::fields = Engine::Describe<UICharacterSelection_CharacterFrame>("UICharacterSelection_CharacterFrame")
    .Field("portrait", &UICharacterSelection_CharacterFrame::portrait)
    .Field("lock", &UICharacterSelection_CharacterFrame::lock)
    .Field("levelPlate", &UICharacterSelection_CharacterFrame::levelPlate)
    .Field("Plus", &UICharacterSelection_CharacterFrame::Plus)
    .Field("sprAvatar", &UICharacterSelection_CharacterFrame::sprAvatar)
    .Field("selection", &UICharacterSelection_CharacterFrame::selection)
    .Field("labelLevel", &UICharacterSelection_CharacterFrame::labelLevel)
    .Field("labelName", &UICharacterSelection_CharacterFrame::labelName);
// clang-format on

void UICharacterSelection_CharacterFrame::Init(Character* shown) {
    // The old bindings must go before `_character` changes, since their refresh reads that field
    // and would dereference null in an emptied frame.
    _connections.Dispose();
    _character = shown;
    object()->name(
        "CharFrame_" + (shown ? CharacterDescription::GetCharShortNameToId(shown->Id()) : "empty"));
    // Only the portrait is hidden in an empty frame. The object and its button remain, so a tap
    // can still be answered.
    portrait->active(shown);
    if (shown) Show(*shown);
}

int UICharacterSelection_CharacterFrame::charId() const { return _character ? _character->Id() : -1; }

void UICharacterSelection_CharacterFrame::onCreate() {
    object()->Get<Engine::Button>()->onClick.Add(this, &UICharacterSelection_CharacterFrame::OnPressAction);
}

void UICharacterSelection_CharacterFrame::Show(Character& character) {
    CharacterDescription::SetTearmNameById(character.Id(), *labelName);
    sprAvatar->sprite(MainResourcesCollection::GetCharacterImageHd(character.Id()));
    selection->color = ColorCollection::GetLightColor(character.Role());
    SetContent(labelLevel, character.Level()).AddTo(_connections);
    SetActive(Plus, character.HasNotification()).AddTo(_connections);

    // The argument is ignored and both cells are read afresh, so one generic lambda can serve a
    // cell of `bool` and a cell of `Character*`.
    const auto refresh = [this](auto) {
        ShowState(
            _character->Unlocked().value(), UICharacterSelection::characterSelected().value() == _character);
    };
    character.Unlocked().Bind(refresh).AddTo(_connections);
    UICharacterSelection::characterSelected().Bind(refresh).AddTo(_connections);
}

void UICharacterSelection_CharacterFrame::ShowState(bool isUnlocked, bool isActive) {
    lock->active(!isUnlocked);
    levelPlate->active(isUnlocked);
    selection->object()->active(isActive);
    // The lock outweighs the selection: a locked avatar has 0.25 even when selected, an unlocked
    // one has 1 when selected and 0.9 otherwise. The captions depend on the selection alone.
    sprAvatar->color = Brightness(!isUnlocked ? LockedAvatar : isActive ? 1 : InactiveAvatar);
    labelName->color = labelLevel->color = Brightness(isActive ? 1 : InactiveCaption);
}

void UICharacterSelection_CharacterFrame::OnPressAction() {
    // Only an empty frame refuses the tap. A locked character can be selected like the others.
    if (!_character)
        return RefuseMenuClick(
            object(), UII2Localize::GetLocalization("CharacterSelection_Tooltip_LockCharacter"));
    AudioManager::Play(AudioList::MenuClick);
    UICharacterSelection::instance()->SelectCharacter(charId());
}

} // namespace GameCore::UI
