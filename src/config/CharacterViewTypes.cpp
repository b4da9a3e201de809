/*
 * Translates between character ids, looks and model tags. One table holds all three, and Find
 * searches it by whichever column the caller names.
 */
#include "config/CharacterViewTypes.h"

#include <algorithm>
#include <iterator>

namespace GameCore::Data::ViewTypeExt {
namespace {

struct View {
    CharacterViewTypes type;
    std::int32_t characterId;
    std::string_view tag;
};

/// The first entry is the fallback for characters without a view of their own.
constexpr View views[] = {
    {CharacterViewTypes::Runner, 1, "char_Jeck"},
    {CharacterViewTypes::Medic, 2, "char_Mery"},
    {CharacterViewTypes::Hunter, 3, "char_Hunter"},
    {CharacterViewTypes::Rogue, 4, "char_Thief"},
    {CharacterViewTypes::Soldier, 5, "char_Soldier"},
    {CharacterViewTypes::Scientist, 6, "char_Scientist"},
    {CharacterViewTypes::Butcher, 101, "char_Butcher"},
    {CharacterViewTypes::Cultist, 102, "char_Cultist"},
};

template <class Value>
const View& Find(Value View::*member, Value value) {
    // The member pointer serves as the projection, so one search works for ids and types. Id 3
    // finds the Hunter row, while id 7 has no row and gets the first.
    const auto found = std::ranges::find(views, value, member);
    return found == std::end(views) ? views[0] : *found;
}

} // namespace

CharacterViewTypes ToCharacterViewType(std::int32_t characterId) {
    return Find(&View::characterId, characterId).type;
}

std::string_view ToViewTag(CharacterViewTypes type) { return Find(&View::type, type).tag; }

std::uint8_t ToByte(CharacterViewTypes type) { return static_cast<std::uint8_t>(type); }

// The number isn't checked: 9 becomes a value without a name, for which ToViewTag returns the
// first row's tag.
CharacterViewTypes ToViewType(std::uint8_t number) { return static_cast<CharacterViewTypes>(number); }

} // namespace GameCore::Data::ViewTypeExt
