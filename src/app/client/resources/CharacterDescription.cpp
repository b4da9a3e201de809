/*
 * Builds the localisation terms for a character from a fixed prefix and the id, so 7 gives
 * "Character_shortName_7". The tag functions return terms that are still to be translated;
 * GetCharShortNameToId looks its term up as well.
 */
#include "app/client/resources/CharacterDescription.h"

#include "app/ui/framework/UII2Localize.h"

namespace GameCore::CharacterDescription {

std::string tagShortName(int id) { return "Character_shortName_" + std::to_string(id); }

std::string tagFullName(int id) { return "Character_fullName_" + std::to_string(id); }

std::string tagDescription(int id) { return "Character_info_" + std::to_string(id); }

std::string tagProfession(int id) { return "Character_profession_" + std::to_string(id); }

std::string GetCharShortNameToId(int id) { return UI::UII2Localize::GetLocalization(tagShortName(id)); }

} // namespace GameCore::CharacterDescription
