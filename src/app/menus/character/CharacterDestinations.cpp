/*
 * Leads to a place of the character screen in a fixed order: InitScreen fills the frames for the
 * role and opens the screen, then a character may be selected, and last the category switcher
 * changes its state.
 */
#include "app/menus/character/CharacterDestinations.h"

#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/character/UICharacterSelection_CategorySwitcher.h"
#include "config/Config.h"

namespace GameCore::UI::CharacterDestinations {

void OpenCharacter(Data::Role role, int id) {
    UICharacterSelection::instance()->InitScreen(role);
    UICharacterSelection::instance()->SelectCharacter(id);
}

void OpenParameters(Data::Role role) {
    UICharacterSelection::instance()->InitScreen(role);
    UICharacterSelection_CategorySwitcher::instance()->SwitchStateToParameters();
}

void OpenParameters(Data::Role role, int id) {
    OpenCharacter(role, id);
    UICharacterSelection_CategorySwitcher::instance()->SwitchStateToParameters();
}

void OpenSkill(const Data::CharacterSkillData& skill) {
    // The role comes from the config entry of the skill's character, so the caller needs to know
    // the skill alone.
    OpenCharacter(Data::Config::Inst().Characters[skill.charId].role, skill.charId);
    UICharacterSelection_CategorySwitcher::instance()->SwitchStateToSkills(skill);
}

} // namespace GameCore::UI::CharacterDestinations
