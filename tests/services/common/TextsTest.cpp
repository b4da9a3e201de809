/*
 * Pins the text helpers for URLs, hashes and install referrers, mostly by their edge cases.
 */
#include "services/common/Texts.h"

#include <gtest/gtest.h>

namespace GameCore::Texts {
namespace {

TEST(Texts, AppendsParametersToAUrl) {
    const std::string first = AddGetParam("http://host/path", "a", "1");
    EXPECT_EQ(first, "http://host/path?a=1");
    EXPECT_EQ(AddGetParam(first, "b", "{0} & 2"), "http://host/path?a=1&b={0} & 2");
}

TEST(Texts, HashesAsciiInUpperCase) {
    EXPECT_EQ(CalculateMD5Hash("abc"), "900150983CD24FB0D6963F7D28E17F72");
    // A character outside ASCII is hashed as one question mark.
    EXPECT_EQ(CalculateMD5Hash("aё"), CalculateMD5Hash("a?"));
}

TEST(Texts, AReferrerKeepsTheLastOfARepeatedKeyAndSkipsWhatIsMalformed) {
    const std::map<std::string, std::string> expected{{"google_id", "7"}, {"source", "mail"}, {"term", ""}};
    // The utm_ prefix is dropped from keys, x is ignored, an empty term is kept, and the pair with
    // two equals signs is skipped.
    EXPECT_EQ(
        ParseReferrerString(
            "?google_id=7&utm_source=ads&x=1&&utm_source=mail&utm_term=&utm_medium=utm_medium=2"),
        expected);
}

} // namespace
} // namespace GameCore::Texts
