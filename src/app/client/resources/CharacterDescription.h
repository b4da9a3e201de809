#pragma once

#include <string>

/// The terms of a character's texts, and their translations. A character without texts has empty ones.
namespace GameCore::CharacterDescription {

std::string tagShortName(int id);
std::string tagFullName(int id);
std::string tagDescription(int id);
std::string tagProfession(int id);

std::string GetCharShortNameToId(int id);
std::string GetCharFullNameToId(int id);
std::string GetCharDescriptionToId(int id);

} // namespace GameCore::CharacterDescription
