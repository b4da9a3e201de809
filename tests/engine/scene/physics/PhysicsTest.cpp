/*
 * Checks ray and sphere casts, the capsule controller and rigid bodies against results that can be
 * worked out by hand or by brute force. Box and Capsule put colliders on the fixture's stage, and
 * Walk moves a capsule in ten steps. Colliders stay on the stage until the test ends, so loops
 * that build several scenes disable the old ones before going on.
 */
#include "engine/scene/physics/Physics.h"

#include "engine/scene/Layers.h"
#include "engine/scene/Probe.h"
#include "engine/scene/physics/CapsuleController.h"
#include "engine/scene/physics/RandomBoxes.h"
#include "engine/scene/physics/RigidBody.h"

namespace Engine {
namespace {

struct PhysicsTest : StageFixture {
    // The size goes into the shape's own bounds, centred on the object, and the transform's scale
    // is left alone. A size of 0 along an axis makes a flat sheet.
    Handle<BoxShape> Box(Vector3 center, Vector3 size, Vector3 angles = {}) {
        const auto object = stage.root()->Create("box");
        object->transform().position(center);
        object->transform().eulerAngles(angles);
        return object->Add<BoxShape>(Bounds{{}, size});
    }

    // The transform's position is at the feet, so a capsule at the origin stands on y = 0 and
    // reaches up to 1.8.
    Handle<CapsuleController> Capsule(Vector3 feet = {}) {
        const auto capsule = stage.root()->Create("capsule")->Add<CapsuleController>();
        capsule->radius = 0.5f;
        capsule->transform().position(feet);
        return capsule;
    }

    /// Walks for a second at 10 frames per second, pressed down as by gravity.
    static Vector3 Walk(const Handle<CapsuleController>& capsule, Vector3 way) {
        // The ten tenths add up to the whole way, so unhindered the capsule ends at its start plus
        // the way. Gravity is added to each step to keep it on the ground.
        for (int frame = 0; frame < 10; ++frame) capsule->Move((way + Physics::Gravity) / 10);
        return capsule->transform().position();
    }
};

TEST_F(PhysicsTest, RaysAgreeWithBruteForceWhileBoxesMove) {
    for (const float side : {40.f, 400.f}) { // the larger one wraps around the grid
        RandomBoxes scene(200, side);
        int hits = 0;
        for (unsigned i = 0; i < 600; ++i) {
            // Moves a box before every twentieth ray, so over 600 rays the first 30 boxes change
            // place once.
            if (i % 20 == 0) {
                scene.Scatter(scene.boxes[i / 20]->transform());
                Frame();
            }
            const Ray ray = scene.NextRay();
            const float reach = i % 3 ? Physics::Unlimited : 12;
            // The low four bits select among the layers 0 to 3 of the boxes: for i = 5 these are
            // layers 0 and 2. When i is a multiple of 16 the mask is empty and nothing may be hit.
            const LayerMask layers{i % 16};
            const auto hit = Physics::Raycast(ray, reach, layers);
            ASSERT_EQ(hit ? std::optional(hit->distance) : std::nullopt, scene.BruteForce(ray, reach, layers))
                << i;
            hits += hit.has_value();
        }
        // Guards against both methods agreeing merely because hardly any ray hits.
        EXPECT_GT(hits, 30);
        // The boxes outlive this RandomBoxes on the stage, and the brute force of the next round
        // wouldn't know of them.
        for (BoxShape* const box : scene.boxes) box->enabled(false);
    }
}

TEST_F(PhysicsTest, AHitTellsThePointAndTheSurfaceCoordinate) {
    const auto floor = Box({0, 0, 0}, {10, 0, 20});
    const auto hit = Physics::Raycast({{2.5f, 10, -5}, -Vector3::Up});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider, floor);
    EXPECT_EQ(hit->point, (Vector3{2.5f, 0, -5}));
    EXPECT_EQ(hit->normal, Vector3::Up);
    // Measured from the lower edges: 2.5 / 10 + 0.5 = 0.75 and -5 / 20 + 0.5 = 0.25.
    EXPECT_EQ(hit->surfaceCoordinate, (Vector2{0.75f, 0.25f}));
}

TEST_F(PhysicsTest, RaysHitCapsulesExceptFromInside) {
    Capsule();
    EXPECT_NEAR(Physics::Raycast({{-3, 1, 0}, Vector3::Right})->distance, 2.5f, 1e-4f);
    EXPECT_NEAR(Physics::Raycast({{0, 5, 0}, -Vector3::Up})->point.y, 1.8f, 1e-4f);
    EXPECT_FALSE(Physics::Raycast({{-3, 1.9f, 0}, Vector3::Right}));
    EXPECT_FALSE(Physics::Raycast({{0, 1, 0}, Vector3::Right}));
}

TEST_F(PhysicsTest, ASphereTouchesWhatARayPasses) {
    // The underside is at 0.8 - 0.5 = 0.3, within the sphere's radius of 0.4. The next box starts
    // at 0.7, and the last one lies beyond the reach of 20.
    const auto grazed = Box({5, 0.8f, 0}, Vector3::One);
    Box({8, 1.2f, 0}, Vector3::One);
    Box({30, 0, 0}, Vector3::One);
    std::vector<Handle<Collider>> hits;
    Physics::SphereCastAll({{}, Vector3::Right}, 0.4f, 20, hits);
    ASSERT_EQ(hits.size(), 1u);
    EXPECT_EQ(hits[0], grazed);
}

TEST_F(PhysicsTest, ACapsuleCollidesAndSlides) {
    struct Obstacle {
        Vector3 center, size, angles;
    };
    // The near face is at 2.99, so a capsule of radius 0.5 stops at x = 2.49. At speed 60 one step
    // covers 6 units, far more than the wall's thickness of 0.02.
    const Obstacle wall{{3, 1, 0}, {0.02f, 2, 40}, {}};
    // The ends follow from the geometry. The turned wall is met at x = 1.29, and half of the
    // remaining 4.71 goes into x and half into z, giving 3.65 and 2.35. The gap is 0.8 wide, so
    // the body rests on both edges at 3 - 0.3 = 2.7. The steps rise 0.25 and 0.4 above the ground,
    // and only the lower one is climbed. The ramp is 3 * tan(20°) = 1.09 high at x = 5.
    const struct {
        const char* name;
        std::vector<Obstacle> obstacles;
        Vector3 way, end;
    } cases[] = {
        {"open ground", {}, {4, 0, 3}, {4, 0, 3}},
        {"thin wall at high speed", {wall}, {60, 0, 0}, {2.49f, 0, 0}},
        {"along a wall", {wall}, {5, 0, 5}, {2.49f, 0, 5}},
        {"into a corner", {wall, {{0, 1, 3}, {40, 2, 0.02f}, {}}}, {9, 0, 7}, {2.49f, 0, 2.49f}},
        {"along a turned wall", {{{2, 1, 0}, {0, 2, 40}, {0, 45, 0}}}, {6, 0, 0}, {3.65f, 0, 2.35f}},
        {"gap narrower than the body",
         {{{3.5f, 1, 2.4f}, {1, 2, 4}, {}}, {{3.5f, 1, -2.4f}, {1, 2, 4}, {}}},
         {6, 0, 0},
         {2.7f, 0, 0}},
        {"onto a low step", {{{4, 0, 0}, {4, 0.5f, 4}, {}}}, {4, 0, 0}, {4, 0.25f, 0}},
        {"against a high step", {{{4, 0, 0}, {4, 0.8f, 4}, {}}}, {4, 0, 0}, {1.5f, 0, 0}},
        {"under a roof", {{{2, 2.2f, 0}, {2, 0.2f, 4}, {}}}, {4, 0, 0}, {4, 0, 0}},
        {"up a gentle ramp", {{{2, 0, 0}, {20, 0, 4}, {0, 0, 20}}}, {5, 0, 0}, {5, 1.09f, 0}},
    };
    Box({0, -0.5f, 0}, {100, 1, 100});
    for (const auto& each : cases) {
        std::vector<Handle<Collider>> made;
        for (const Obstacle& box : each.obstacles) made.push_back(Box(box.center, box.size, box.angles));
        const auto capsule = Capsule();
        const Vector3 end = Walk(capsule, each.way);
        EXPECT_LT(end.Distance(each.end), 0.05f)
            << each.name << ": " << end.x << ' ' << end.y << ' ' << end.z;
        made.push_back(capsule);
        for (const auto& collider : made) collider->enabled(false);
    }
}

TEST_F(PhysicsTest, ACapsuleDoesNotClimbBeyondItsSlopeLimit) {
    Box({0, -0.5f, 0}, {100, 1, 100});
    Box({2, 0, 0}, {20, 0, 4}, {0, 0, 25});
    const auto capsule = Capsule();
    capsule->slopeLimit = 20;
    // The ramp of 25 degrees leaves the ground at x = 2, and the capsule has to stop about there.
    EXPECT_LT(Walk(capsule, {5, 0, 0}).x, 2.1f);
}

TEST_F(PhysicsTest, ACapsulePassesIgnoredCollidersAndLayersOnly) {
    Box({0, -0.5f, 0}, {100, 1, 100});
    const auto capsule = Capsule();
    capsule->IgnoreCollision(Box({2, 1, 0}, {1, 2, 9}));
    Box({4, 1, 0}, {1, 2, 9})->object()->layer(Layers::Number("Minimap"));
    const auto other = Capsule({7, 0, 0});
    // It passes both boxes and stops at the other capsule: 7 less the two radii of 0.5 is 6.
    EXPECT_NEAR(Walk(capsule, {9, 0, 0}).x, 6, 0.01f);
    // Called on the standing capsule, yet it has to let the moving one through as well, so
    // ignoring works both ways.
    other->IgnoreCollision(capsule);
    EXPECT_NEAR(Walk(capsule, {3, 0, 0}).x, 9, 0.01f);
}

TEST_F(PhysicsTest, DebrisHitsAWallOnceAndLandsOnce) {
    Box({1.5f, 1, 0}, {1, 2, 9});
    const auto body = stage.root()->Create("door")->Add<RigidBody>();
    int touches = 0;
    body->touched->Add([&] { ++touches; });
    body->AddImpulse({8, 0, 0});
    for (int frame = 0; frame < 100; ++frame) Frame(0.02);
    // Over two simulated seconds, lasting contact must not be reported again after the first touch
    // of each surface.
    EXPECT_EQ(touches, 2);
    EXPECT_EQ(body->velocity(), Vector3{});
    EXPECT_NEAR(body->transform().position().x, 0.55f, 0.1f);
    // The body ends up tipped over, with its own up axis pointing along x.
    EXPECT_GT(body->transform().up().x, 0.99f);
}

} // namespace
} // namespace Engine
