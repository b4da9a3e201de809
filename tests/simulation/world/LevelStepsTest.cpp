#include "simulation/world/LevelSteps.h"

#include "simulation/TestMatch.h"
#include "simulation/players/PlayerObject.h"

#include <gtest/gtest.h>

namespace GameCore::Common::Game {
namespace {

struct LevelStepsTest : ::testing::Test {
    /// Returns a point so far from the maniac's spawn point.
    Point At(float distance) const { return spawn - Point(distance, 0); }

    Testing::TestMatch match;
    const Point spawn = match.maniac().GetPosition();
    LevelSteps steps{match.maniac(), 2};
};

TEST_F(LevelStepsTest, NoMarkIsLaidNearTheManiacsSpawnPointOrWithoutTime) {
    match.Place(match.maniac(), At(7));
    steps.SpawnStep(At(7.49f), 5);
    steps.SpawnStep(At(8), 0);
    EXPECT_FALSE(steps.ManiacOnAnyStep.value());
    steps.SpawnStep(At(7.5f), 5);
    EXPECT_TRUE(steps.ManiacOnAnyStep.value());
}

TEST_F(LevelStepsTest, TheManiacIsOnAStepUntilTheLastNearOneExpires) {
    steps.SpawnStep(At(10), 2);
    steps.SpawnStep(At(10), 4);
    match.Place(match.maniac(), At(7.9f));
    EXPECT_FALSE(steps.ManiacOnAnyStep.value());
    match.Place(match.maniac(), At(8));
    match.Run(2);
    EXPECT_TRUE(steps.ManiacOnAnyStep.value());
    match.Run(2);
    EXPECT_FALSE(steps.ManiacOnAnyStep.value());
}

} // namespace
} // namespace GameCore::Common::Game
