/*
 * Checks the string helpers at their edges.
 */
#include "engine/core/text/Strings.h"

#include <gmock/gmock.h>

namespace Engine {
namespace {

TEST(Strings, TrimKeepsInnerWhiteSpace) {
    EXPECT_EQ(Trim("\t a b\r\n"), "a b");
    EXPECT_EQ(Trim(" \n"), "");
}

// The characters @ and [ are the direct neighbours of A to Z.
TEST(Strings, ToLowerLeavesOtherAlphabetsAlone) { EXPECT_EQ(ToLower("@AZ[ Яz"), "@az[ Яz"); }

TEST(Strings, ReplaceAllEndsWhenTheReplacementContainsThePattern) {
    // The search must go on behind the inserted text, or it would find the new "a" forever.
    EXPECT_EQ(ReplaceAll("a-aa", "a", "ba"), "ba-baba");
}

TEST(Strings, SplitKeepsEmptyPieces) {
    EXPECT_THAT(Split(", a, , b", ", "), testing::ElementsAre("", "a", "", "b"));
}

// These characters take one to four bytes.
TEST(Strings, CountCharactersCountsEachSequenceOnce) { EXPECT_EQ(CountCharacters("aЯ€😀"), 4u); }

} // namespace
} // namespace Engine
