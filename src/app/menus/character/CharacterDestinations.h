#pragma once

#include "config/Role.h"

namespace GameCore::Data {
struct CharacterSkillData;
}

/// The places of the character screen to which other screens and dialogs lead. An unknown id selects the
/// role's first character.
namespace GameCore::UI::CharacterDestinations {

void OpenCharacter(Data::Role role, int id);
/// For the role's selected character.
void OpenParameters(Data::Role role);
void OpenParameters(Data::Role role, int id);
void OpenSkill(const Data::CharacterSkillData& skill);

} // namespace GameCore::UI::CharacterDestinations
