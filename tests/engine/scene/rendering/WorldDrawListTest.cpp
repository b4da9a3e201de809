/*
 * Checks which solids, sprites and lights a camera collects for drawing, and in which order.
 * Collect builds a small scene from XML under a fixed camera and fills the list member, which the
 * tests then inspect. The last test uses the large map to compare the culling with a plain count
 * and to see that repeated collecting allocates nothing.
 */
#include "engine/scene/rendering/WorldDrawList.h"

#include "Allocations.h"
#include "engine/scene/Probe.h"
#include "engine/scene/rendering/LargeMap.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <string>

namespace Engine {
namespace {

class WorldDrawListTest : public StageFixture {
protected:
    /// The camera looks straight down, and sees the ground from -10 to 10 along z.
    void Collect(const std::string& content) {
        // Half of 11.42 degrees has a tangent of 0.1, which at a height of 100 gives the 10 units.
        const std::string camera =
            "<Camera at='0 100 0' turn='90 0 0' fieldOfView='11.42' cullingMask='all except 5'/>";
        Template::Parse("<Object>" + camera + content + "</Object>").Instantiate();
        list.Collect(*Camera::Main());
    }

    WorldDrawList list;
};

TEST_F(WorldDrawListTest, SortsSolidsIntoThePassesThatNeedThem) {
    struct Case {
        std::string attributes;
        std::size_t opaque, translucent, casters;
    };
    // A box at z = 14 is out of view but near enough to cast a shadow, and one at 60 does neither.
    // With a length of 101 the latter starts at 60 - 50.5 = 9.5, just inside the view. An alpha of
    // 0.8 still casts a shadow, 0.2 doesn't, and 0 removes the box altogether.
    const Case cases[] = {
        {"", 1, 0, 1},
        {"shadows='off'", 1, 0, 0},
        {"shadows='only'", 0, 0, 1},
        {"color='#FFFFFF 0.8'", 0, 1, 1},
        {"color='#FFFFFF 0.2'", 0, 1, 0},
        {"color='#FFFFFF 0'", 0, 0, 0},
        {"at='0 0 14'", 0, 0, 1},
        {"at='0 0 60'", 0, 0, 0},
        {"at='0 0 60' size='1 1 101'", 1, 0, 1},
        {"layer='5'", 0, 0, 0},
        {"enabled='false'", 0, 0, 0},
        {"active='false'", 0, 0, 0},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.attributes);
        Collect("<Light kind='directional' turn='90 0 0'/><Box " + expected.attributes + "/>");
        EXPECT_EQ(list.opaque.front().size(), expected.opaque);
        EXPECT_EQ(list.translucent.size(), expected.translucent);
        EXPECT_EQ(list.shadowCasters.front().size(), expected.casters);
        stage.root()->children().front()->Destroy();
        // Carries out the destruction, so that the next case doesn't find the camera and box of
        // this one.
        Frame();
    }
}

TEST_F(WorldDrawListTest, WhatIsBlendedComesBackToFront) {
    Collect(
        "<Repeat each='2 1 3'><Box at='0 $i 0' color='#FFFFFF 0.5'/><SpriteRenderer at='3 $i 0'/></Repeat>");
    for (std::size_t i = 0; i < 3; ++i) {
        // Seen from above, the lowest is the farthest, so the heights must come out as 1, 2, 3
        // although they were created as 2, 1, 3.
        EXPECT_EQ(list.translucent.at(i).instance.cubeToWorld.origin.y, i + 1);
        EXPECT_EQ(list.sprites.at(i).center.y, i + 1);
    }
}

TEST_F(WorldDrawListTest, KeepsTheLightsNearestToTheFocusAndFadesTheLast) {
    // The lights are created from x = 14 down to 0, so merely keeping the first ones would fail.
    Collect("<Repeat count='15'><Light at='$(14 - i) 0 0'/></Repeat>");
    ASSERT_EQ(list.lights.size(), WorldDrawList::MaxLights);
    EXPECT_EQ(list.lights.front().position, Vector3{});
    EXPECT_EQ(list.lights.front().intensity, 1);
    EXPECT_EQ(list.lights.back().position.x, WorldDrawList::MaxLights - 1);
    EXPECT_LT(list.lights.back().intensity, 0.5f);
}

TEST_F(WorldDrawListTest, CullsMostOfAMapButNothingVisibleWithoutAllocating) {
    MakeLargeMap();
    const Camera& camera = *Camera::Main();
    // The first pass lets the list grow to its size, and only the second one is measured.
    list.Collect(camera);
    const std::size_t allocations = CountAllocations();
    list.Collect(camera);
    EXPECT_EQ(CountAllocations(), allocations);

    const auto isOnScreen = [&](Vector3 point) {
        const Vector3 at = camera.WorldToViewportPoint(point);
        return at.x >= 0 && at.x <= 1 && at.y >= 0 && at.y <= 1;
    };
    const auto& boxes = list.opaque.front();
    const auto visible = std::ranges::count_if(Solid::All(), [&](const Solid* solid) {
        return solid->shape == Shape::Box && isOnScreen(solid->bounds().center);
    });
    // Keeps the comparison below from passing on an almost empty view.
    EXPECT_GT(visible, 300);
    EXPECT_EQ(
        std::ranges::count_if(boxes, [&](const auto& box) { return isOnScreen(box.cubeToWorld.origin); }),
        visible);
    // Boxes whose centre is off screen may be included, for their edges can still show, but they
    // must stay below half the visible number: for 400 visible boxes the list must hold fewer than
    // 600.
    EXPECT_LT(std::ssize(boxes), visible * 3 / 2);
}

} // namespace
} // namespace Engine
