#include "world/CharacterViewTypes.h"

namespace GameCore::Data::ViewTypeExt {

CharacterViewTypes ToCharacterViewType(std::int32_t characterId) {
    switch (characterId) {
    case 2:
        return CharacterViewTypes::Medic;
    case 3:
        return CharacterViewTypes::Hunter;
    case 4:
        return CharacterViewTypes::Rogue;
    case 5:
        return CharacterViewTypes::Soldier;
    case 6:
        return CharacterViewTypes::Scientist;
    case 101:
        return CharacterViewTypes::Butcher;
    case 102:
        return CharacterViewTypes::Cultist;
    default:
        return CharacterViewTypes::Runner;
    }
}

std::string_view ToViewTag(CharacterViewTypes type) {
    switch (type) {
    case CharacterViewTypes::Medic:
        return "char_Mery";
    case CharacterViewTypes::Hunter:
        return "char_Hunter";
    case CharacterViewTypes::Rogue:
        return "char_Thief";
    case CharacterViewTypes::Soldier:
        return "char_Soldier";
    case CharacterViewTypes::Scientist:
        return "char_Scientist";
    case CharacterViewTypes::Butcher:
        return "char_Butcher";
    case CharacterViewTypes::Cultist:
        return "char_Cultist";
    default:
        return "char_Jeck";
    }
}

std::uint8_t ToByte(CharacterViewTypes type) { return static_cast<std::uint8_t>(type); }

CharacterViewTypes ToViewType(std::uint8_t number) { return static_cast<CharacterViewTypes>(number); }

} // namespace GameCore::Data::ViewTypeExt
