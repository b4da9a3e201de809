#include "engine/pathfinding/PathfinderSettings.h"

#include <gtest/gtest.h>
#include <stdexcept>

namespace Engine {
namespace {

TEST(PathfinderSettings, ComeFromAnObject) {
    const PathfinderSettings settings = PathfinderSettings::Parse(R"({"flightSpread": 250, "other": "x"})");
    EXPECT_EQ(settings.flightSpread, 250);
    EXPECT_EQ(settings.threatRadius, PathfinderSettings().threatRadius);

    for (const char* const bad : {"", "[]", R"({"flightSpread": "250"})", R"({"threatRadius": -1})"})
        EXPECT_THROW(PathfinderSettings::Parse(bad), std::runtime_error) << bad;
}

} // namespace
} // namespace Engine
