/*
 * Sends character ids through the conversions from id to view type, from type to tag and from type
 * to byte, and expects the byte to lead back to the same type.
 */
#include "config/CharacterViewTypes.h"

#include <gtest/gtest.h>

namespace GameCore::Data::ViewTypeExt {
namespace {

TEST(CharacterViewTypes, FindsTheModelOfACharacter) {
    const std::pair<std::int32_t, std::string_view> tags[] = {
        {1, "char_Jeck"},
        {2, "char_Mery"},
        {3, "char_Hunter"},
        {4, "char_Thief"},
        {5, "char_Soldier"},
        {6, "char_Scientist"},
        {101, "char_Butcher"},
        {102, "char_Cultist"},
        {99, "char_Jeck"},
        {199, "char_Jeck"},
    };
    // Ids 99 and 199 get the tag of character 1.
    for (const auto& [character, tag] : tags) {
        const CharacterViewTypes type = ToCharacterViewType(character);
        EXPECT_EQ(ToViewTag(type), tag) << character;
        EXPECT_EQ(ToViewType(ToByte(type)), type);
    }
}

} // namespace
} // namespace GameCore::Data::ViewTypeExt
