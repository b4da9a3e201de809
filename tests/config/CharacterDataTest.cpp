/*
 * Checks that an attribute lookup reads the level's own table by the attribute's number and
 * answers 0, without throwing, when there is nothing to read.
 */
#include "config/CharacterData.h"

#include <gtest/gtest.h>

namespace GameCore::Data {
namespace {

TEST(CharacterData, AnswersZeroForAttributesThatItLacks) {
    CharacterLevel level{.id = 2, .attributes = {}};
    level.attributes.Add(0, 9);
    level.attributes.Add(102, 5);
    CharacterData character;
    character.levels.Add(2, level);

    EXPECT_EQ(character.GetAttribute(2, CharacterAttributeEnum::SurvivorStealth), 5);
    EXPECT_EQ(character.GetAttribute(2, CharacterAttributeEnum::CommonSpeed), 0);
    // Here the level itself is missing, which gives the same 0 as a missing attribute.
    EXPECT_EQ(character.GetAttribute(3, CharacterAttributeEnum::SurvivorStealth), 0);
    EXPECT_EQ(character.GetAttribute(2, CharacterAttributeEnum::NoAttribute), 0);
}

} // namespace
} // namespace GameCore::Data
