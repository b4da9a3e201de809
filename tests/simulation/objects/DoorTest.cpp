/*
 * Checks who opens a door and who holds it, how hits break it and where a path crosses it. Stand
 * puts a player at a signed distance across the wall, and IsHeldBy compares the door's opener with
 * that player's id, so most steps are one move followed by one look at the door.
 */
#include "simulation/objects/Door.h"

#include "simulation/TestMatch.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <gtest/gtest.h>

namespace GameCore::Testing {
namespace {

using Tools::Point;

struct DoorTest : ::testing::Test {
    /// The door lies in a wall that runs along x.
    void Stand(Data::PlayerObject& player, float offset) {
        match.Place(player, door.GetPosition() + Point(0, offset));
    }
    bool IsHeldBy(const Data::PlayerObject& player) const { return door.opener.value() == player.instanceId; }

    TestMatch match;
    Data::Door& door = *match.level().doors()[0];
};

TEST_F(DoorTest, OpensForTheNearestSurvivorWithinTwoUnits) {
    // The range excludes its limit: at exactly 2 units the door stays shut, at 1.99 it opens.
    Stand(match.survivor(0), 2);
    EXPECT_FALSE(door.opened->value());
    Stand(match.survivor(0), 1.99f);
    EXPECT_TRUE(IsHeldBy(match.survivor(0)));
    // Only the distance counts, not the side: 0.5 behind the door beats 1.99 in front of it.
    Stand(match.survivor(1), -0.5f);
    EXPECT_TRUE(IsHeldBy(match.survivor(1)));
}

TEST_F(DoorTest, TheManiacKeepsItOpenButNeverOpensIt) {
    Stand(match.maniac(), 1.7f);
    EXPECT_FALSE(door.opened->value());
    Stand(match.survivor(), -1.5f);
    // The maniac becomes the opener although the survivor is nearer, 1.5 against 1.7, and keeps
    // the door open after the survivor has left.
    EXPECT_TRUE(IsHeldBy(match.maniac()));
    Stand(match.survivor(), -5);
    EXPECT_TRUE(IsHeldBy(match.maniac()));
    // The maniac's hold ends sooner than a survivor's range: 1.9 is already too far.
    Stand(match.maniac(), 1.9f);
    EXPECT_FALSE(door.opened->value());
}

TEST_F(DoorTest, BreaksAtTheThirdHitAndThenStaysAsItIs) {
    std::vector<int> directions;
    ConnectionCollector connections;
    door.brokenStream.Listen([&](std::int16_t d) { directions.push_back(d); }).AddTo(connections);
    Stand(match.maniac(), 1);

    door.Hit(1, match.maniac());
    door.Hit(1, match.maniac());
    EXPECT_FALSE(door.destructed->value());
    door.Hit(1, match.maniac());
    EXPECT_EQ(directions, std::vector{-90});

    // At one unit a survivor would open a whole door, but a broken one no longer reacts.
    Stand(match.survivor(), -1);
    EXPECT_FALSE(door.opened->value());
}

TEST_F(DoorTest, TellsWhereAPathCrossesIt) {
    Data::SpawnData& box = *door.spawnPoint;
    // The z of the spawn data has the opposite sign to the map's y, so the door lies at y 20. Its
    // longer side runs along x from 10, which is why a path at x 11 crosses it and one at x 13
    // misses.
    box.x1 = 10, box.z1 = -20, box.x2 = 2, box.z2 = 1;
    EXPECT_EQ(door.Intersect({11, 18}, {11, 22}), Point(11, 20));
    EXPECT_FALSE(door.Intersect({13, 18}, {13, 22}));

    // With the longer side along z the door turns: it now lies at x 10 and stops paths that run
    // along x.
    std::swap(box.x2, box.z2);
    EXPECT_EQ(door.Intersect({8, 21}, {12, 21}), Point(10, 21));
    EXPECT_FALSE(door.Intersect({11, 18}, {11, 22}));
}

} // namespace
} // namespace GameCore::Testing
