/*
 * Fails if the linker dropped either source with its static initialiser.
 */
#include <cstdlib>
#include <gtest/gtest.h>

TEST(Linking, KeepsSourcesThatNothingRefersTo) {
    EXPECT_STREQ(std::getenv("LOWER_CLASS"), "there");
    EXPECT_STREQ(std::getenv("UPPER_CLASS"), "there");
}
