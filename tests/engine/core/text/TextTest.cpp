/*
 * Checks that a Text can be compared both by characters and by identity, and that an absent one
 * differs from an empty one.
 */
#include "engine/core/text/Text.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

TEST(Text, HasAnIdentityBesidesItsCharacters) {
    const Text text = "abc";
    const Text copy = text;
    const Text other = "abc";
    EXPECT_TRUE(copy.IsSameObject(text));
    EXPECT_FALSE(other.IsSameObject(text));
    EXPECT_EQ(other, text);
    // Equal literals share one object, even across separate uses.
    EXPECT_TRUE("abc"_text.IsSameObject("abc"_text));
    EXPECT_EQ("abc"_text, text);
}

TEST(Text, AbsentIsNotEmpty) {
    const Text absent, empty = "";
    EXPECT_FALSE(absent);
    EXPECT_TRUE(empty);
    EXPECT_NE(absent, empty);
    EXPECT_TRUE(absent.IsSameObject(nullptr));
    // Reading an absent text is allowed.
    EXPECT_EQ(absent.str(), "");
}

} // namespace
} // namespace Engine
