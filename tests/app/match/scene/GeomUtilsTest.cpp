/*
 * Checks the geometry helpers for stepping towards a point and for asking whether a line is free.
 * The ray helpers return true when nothing blocks the way. They are tried on a level's own doors
 * and walls, with map points and with scene positions, and then on whole targets.
 */
#include "app/match/scene/GeomUtils.h"

#include "app/MatchFixture.h"
#include "engine/core/math/Vector2.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>

namespace GameCore {
namespace {

using Engine::Vector3;
using Tools::Point;

TEST(MoveToTest, StepsTowardsTheTargetButNotBeyondIt) {
    struct Case {
        Point from;
        float step;
        Point next;
        bool reached;
    };
    for (const auto& [from, step, next, reached] :
         {Case{{0, 0}, 0.4f, {0.4f, 0}, false}, {{0, 0}, 1.5f, {1, 0}, true}, {{1, 0}, 0, {1, 0}, true}}) {
        // Starts as the opposite of the expected answer, so a MoveTo that never wrote it would
        // fail. Standing on the target with a step of 0 also counts as reached.
        bool hasReached = !reached;
        EXPECT_EQ(GeomUtils::MoveTo(from, {1, 0}, step, &hasReached), next);
        EXPECT_EQ(hasReached, reached);
    }
    EXPECT_EQ(GeomUtils::MoveTo(Vector3{0, 4, 0}, {0, 0, 0}, 1), Vector3(0, 3, 0));
    EXPECT_EQ(GeomUtils::MoveTo(Engine::Vector2{0, 4}, {0, 0}, 1), Engine::Vector2(0, 3));
}

using GeomUtilsTest = MatchFixture;

TEST_F(GeomUtilsTest, OnlyTheNamedLayersBlockARay) {
    EnterMatch();
    const Data::Door& door = *level().doors().front();
    // The first and last anchors lie on opposite sides of the door, so the line between them
    // crosses it.
    const Point near = door.anchors().front(), far = door.anchors().back();
    EXPECT_FALSE(GeomUtils::MoveRaycast(near, far));
    // Leads away from the door, by half the distance between it and the anchor.
    EXPECT_TRUE(GeomUtils::MoveRaycast(near, near + (near - door.GetPosition()) * 0.5f));

    EXPECT_FALSE(GeomUtils::VisibilityRaycast(near, far, 0, {"Walls", "Doors"}));
    // A distance of 0 sets no limit, while 0.1 is shorter than the way across and fails even
    // without an obstacle.
    EXPECT_TRUE(GeomUtils::VisibilityRaycast(near, far, 0, {"Walls"}));
    EXPECT_FALSE(GeomUtils::VisibilityRaycast(near, far, 0.1f, {"Walls"})) << "too far";
    const Vector3 eye = near.ToScene(1), goal = far.ToScene(1);
    EXPECT_FALSE(GeomUtils::VisibilityRaycast(eye, goal, 0, {"Walls", "Doors"}));
    EXPECT_TRUE(GeomUtils::VisibilityRaycast(eye, goal, 0, {"Walls"}));
    EXPECT_FALSE(GeomUtils::VisibilityRaycast(eye, goal, 0.1f, {"Walls"})) << "too far";

    EXPECT_FALSE(GeomUtils::BasicRaycast(Point::Empty, near, 1, {"Walls"}));
    // With no layer named, nothing can block the ray that the walls stopped above.
    EXPECT_TRUE(GeomUtils::BasicRaycast(Point::Empty, near, 1, GeomUtils::LayerNames{}));
}

TEST_F(GeomUtilsTest, ATargetIsSeenByItsHeadOrElseByItsPosition) {
    EnterMatch();
    const auto walls = Engine::Layers::Mask({"Walls"});
    const auto isBehindWalls = [&](const Data::Generator* generator) {
        return !GeomUtils::VisibilityRaycast(me().GetPosition(), generator->anchors().front(), 0, walls);
    };
    const auto hidden = std::ranges::find_if(level().generators(), isBehindWalls);
    // The level must have a generator behind walls, or the dereference below would be invalid.
    ASSERT_NE(hidden, level().generators().end());
    for (const bool isVisible : {false, true}) {
        Place(mate(), isVisible ? me().GetPosition() : (*hidden)->anchors().front());
        ui.Frame();
        EXPECT_EQ(
            GeomUtils::IsTargetVisible(me().instanceId, mate().instanceId, level(), walls, 0), isVisible);
        EXPECT_EQ(GeomUtils::IsTargetVisible(me(), mate(), 0, {"Walls"}), isVisible);
    }
    // No player has the id -1, and an unknown target counts as not visible.
    EXPECT_FALSE(GeomUtils::IsTargetVisible(me().instanceId, -1, level(), walls, 0));
    EXPECT_FALSE(GeomUtils::IsTargetVisible(me(), **hidden, 0, {"Walls"}));
}

} // namespace
} // namespace GameCore
