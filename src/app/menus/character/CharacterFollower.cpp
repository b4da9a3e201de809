/*
 * Hands the selected character to the subclass. A change first disposes the previous character's
 * bindings, and a null selection stops there.
 */
#include "app/menus/character/CharacterFollower.h"

#include "app/menus/character/UICharacterSelection.h"

namespace GameCore::UI {

void CharacterFollower::onCreate() {
    UICharacterSelection::characterSelected()
        .Bind([this](Character* character) {
            _characterConnections.Dispose();
            if (character) OnCharacterChanged(*character, _characterConnections);
        })
        .AddTo(_connections);
}

// Requires a selection, as the cell's value is dereferenced.
CharacterFollower::Character& CharacterFollower::shownCharacter() {
    return *UICharacterSelection::characterSelected().value();
}

} // namespace GameCore::UI
