#include "app/client/resources/CharacterDescription.h"

#include "engine/widgets/localisation/Localisation.h"

namespace GameCore::CharacterDescription {

using Engine::Localisation::Translate;

std::string tagShortName(int id) { return "Character_shortName_" + std::to_string(id); }

std::string tagFullName(int id) { return "Character_fullName_" + std::to_string(id); }

std::string tagDescription(int id) { return "Character_info_" + std::to_string(id); }

std::string tagProfession(int id) { return "Character_profession_" + std::to_string(id); }

std::string GetCharShortNameToId(int id) { return Translate(tagShortName(id)).value_or(""); }

std::string GetCharFullNameToId(int id) { return Translate(tagFullName(id)).value_or(""); }

std::string GetCharDescriptionToId(int id) { return Translate(tagDescription(id)).value_or(""); }

} // namespace GameCore::CharacterDescription
