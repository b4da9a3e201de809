/*
 * Checks that JSON members can be looked up without testing each step, that numbers are brought
 * into integer range, and that a parse error starts with the name given for the text.
 */
#include "engine/core/Json.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

namespace Engine {
namespace {

TEST(Json, ReadsMembersAsTextAndInteger) {
    const Json node =
        ParseJson(R"({"name": "Ann", "Name": "", "none": null, "level": -2.9, "big": 1e99})", "a test");
    EXPECT_EQ(TextOf(Member(node, "name")), "Ann");
    EXPECT_EQ(TextOf(Member(node, "Name")), "");
    EXPECT_EQ(TextOf(Member(node, "level")), "-2.9");
    // The fraction is cut towards zero, so -2.9 gives -2, and 1e99 is held at the largest 32-bit
    // integer.
    EXPECT_EQ(IntegerOf(Member(node, "level")), -2);
    EXPECT_EQ(IntegerOf(Member(node, "big")), 2147483647);
    EXPECT_THROW(IntegerOf(Member(node, "name")), std::runtime_error);

    // A null value, a name in the wrong case and a member of a missing member all count as absent.
    for (const Json* absent :
         {&Member(node, "none"), &Member(node, "NAME"), &Member(Member(node, "x"), "y")}) {
        EXPECT_TRUE(absent->is_null());
        EXPECT_EQ(TextOf(*absent), std::nullopt);
        EXPECT_EQ(IntegerOf(*absent), 0);
        EXPECT_EQ(absent->begin(), absent->end());
    }
}

TEST(Json, SkipsComments) {
    EXPECT_EQ(IntegerOf(Member(ParseJson("{\"a\": /* points */ 1} // one", "a test"), "a")), 1);
}

TEST(Json, NamesTheTextThatIsNotValid) {
    // Brackets nested this deep must end in an ordinary error and not exhaust the stack.
    const std::string nested = std::string(100'000, '[') + std::string(100'000, ']');
    for (const std::string& text : {std::string("{\"a\": }"), std::string("[1e999]"), nested}) {
        EXPECT_THAT(
            [&] { ParseJson(text, "config/ai"); },
            testing::ThrowsMessage<std::runtime_error>(testing::StartsWith("config/ai is not valid JSON: ")))
            << text;
    }
}

} // namespace
} // namespace Engine
