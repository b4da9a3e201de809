#pragma once

#include <string>

namespace Engine {
class TextLabel;
}
namespace GameCore::Data::ProfileModel {
class Upgrade;
}

/// The terms of a character's texts, and the texts themselves.
namespace GameCore::CharacterDescription {

std::string tagShortName(int id);
std::string tagFullName(int id);
std::string tagDescription(int id);
std::string tagProfession(int id);

// These return the translated text, which is empty for an unknown character.
std::string GetCharShortNameToId(int id);
std::string GetCharFullNameToId(int id);
std::string GetCharDescriptionToId(int id);
// The names of the character that is being upgraded.
std::string GetCharShortNameLocalize(const Data::ProfileModel::Upgrade& upgrade);
std::string GetCharFullNameLocalize(const Data::ProfileModel::Upgrade& upgrade);

/// Makes the label show the short name in every language.
void SetTearmNameById(int id, Engine::TextLabel& label);

} // namespace GameCore::CharacterDescription
