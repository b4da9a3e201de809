/*
 * Builds a term from a fixed prefix and the character's id, such as "Character_shortName_7", and
 * has it translated. The `tag` functions return the term itself, and the others build on them, so
 * a prefix is written in one place only.
 */
#include "app/common/text/CharacterDescription.h"

#include "app/common/text/UII2Localize.h"
#include "backend/model/Upgrade.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::CharacterDescription {

using UI::UII2Localize::GetLocalization;

std::string tagShortName(int id) { return "Character_shortName_" + std::to_string(id); }

std::string tagFullName(int id) { return "Character_fullName_" + std::to_string(id); }

std::string tagDescription(int id) { return "Character_info_" + std::to_string(id); }

std::string tagProfession(int id) { return "Character_profession_" + std::to_string(id); }

// The result is plain text in the language of the moment. A label that has to follow a change of
// language needs the term instead, as in `SetTearmNameById`.
std::string GetCharShortNameToId(int id) { return GetLocalization(tagShortName(id)); }

std::string GetCharFullNameToId(int id) { return GetLocalization(tagFullName(id)); }

std::string GetCharDescriptionToId(int id) { return GetLocalization(tagDescription(id)); }

std::string GetCharShortNameLocalize(const Data::ProfileModel::Upgrade& upgrade) {
    return GetCharShortNameToId(upgrade.Data().value());
}

std::string GetCharFullNameLocalize(const Data::ProfileModel::Upgrade& upgrade) {
    return GetCharFullNameToId(upgrade.Data().value());
}

void SetTearmNameById(int id, Engine::TextLabel& label) { label.term(tagShortName(id)); }

} // namespace GameCore::CharacterDescription
