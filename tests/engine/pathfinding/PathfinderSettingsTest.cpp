/*
 * Checks that settings are read from a JSON object, with unknown keys ignored and missing ones
 * left at their defaults.
 */
#include "engine/pathfinding/PathfinderSettings.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace Engine {
namespace {

TEST(PathfinderSettings, ComeFromAnObject) {
    EXPECT_EQ(PathfinderSettings::Parse(R"({"flightSpread": 250, "other": "x"})").flightSpread, 250);
    EXPECT_EQ(PathfinderSettings::Parse("{}").flightSpread, PathfinderSettings().flightSpread);

    // Empty text, an array, a number in quotes and a negative number.
    for (const char* const bad : {"", "[]", R"({"flightSpread": "250"})", R"({"flightSpread": -1})"})
        EXPECT_THROW(PathfinderSettings::Parse(bad), std::runtime_error) << bad;
}

} // namespace
} // namespace Engine
