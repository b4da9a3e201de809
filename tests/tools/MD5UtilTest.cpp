/*
 * Checks lower-case hexadecimal digests of no bytes, of ASCII text and of Cyrillic text, whose
 * letters take several bytes each.
 */
#include "tools/MD5Util.h"

#include <gtest/gtest.h>

namespace GameCore::Tools {
namespace {

TEST(MD5Util, GivesTheDigestOfTheBytes) {
    EXPECT_EQ(MD5Util::GetMD5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(MD5Util::GetMD5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    EXPECT_EQ(MD5Util::GetMD5("Карта"), "69bf9f61c6a364cf68aa5213728ee0e2");
}

} // namespace
} // namespace GameCore::Tools
