#pragma once

#include <string>

/// The terms of a character's texts.
namespace GameCore::CharacterDescription {

std::string tagShortName(int id);
std::string tagFullName(int id);
std::string tagDescription(int id);
std::string tagProfession(int id);

/// Returns the translated short name, which is empty for an unknown character.
std::string GetCharShortNameToId(int id);

} // namespace GameCore::CharacterDescription
