#pragma once

#include <cstdint>
#include <string_view>

namespace GameCore::Data {

/// The look of a character.
enum class CharacterViewTypes : std::int32_t {
    Runner = 0,
    Medic = 1,
    Hunter = 2,
    Rogue = 3,
    Soldier = 4,
    Scientist = 5,
    Butcher = 6,
    Cultist = 7,
};

namespace ViewTypeExt {

/// A character without a look of its own has the runner's.
CharacterViewTypes ToCharacterViewType(std::int32_t characterId);
/// Returns the tag that identifies the character's model.
std::string_view ToViewTag(CharacterViewTypes type);
std::uint8_t ToByte(CharacterViewTypes type);
CharacterViewTypes ToViewType(std::uint8_t number);

} // namespace ViewTypeExt
} // namespace GameCore::Data
