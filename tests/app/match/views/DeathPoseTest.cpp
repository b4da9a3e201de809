/*
 * Lets each survivor's figure die from its caged pose and measures in every frame how far its
 * solids stick out from the vertical axis through the origin. The figure is created there, so this
 * distance tells whether a limb would pass through the bars. No match is needed, because the
 * animator's state is set directly.
 */
#include "engine/scene/Probe.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Template.h"
#include "simulation/players/PlayerState.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace GameCore {
namespace {

using Engine::Vector3;

/// Returns how far the solid reaches from the vertical axis through the origin.
float ReachOf(const Engine::Solid& solid) {
    constexpr int Corners = 24;
    float reach = 0;
    // Steps of 0.125 are exact in binary, so the loop ends on 0.5 itself and the top ring is
    // measured too.
    for (float height = -0.5f; height <= 0.5f; height += 0.125f) {
        // At 45 degrees, the fourth of the 24 points, 0.707 * 0.707 gives 0.5 on both axes.
        // Elsewhere the clamp below pulls the points back onto the sides of the box.
        float radius = std::sqrt(0.5f); // so that the corners of a box are among the points
        if (solid.shape == Engine::Shape::Cylinder) radius = 0.5f;
        // The cone narrows from 0.5 at its base to 0 at its tip.
        if (solid.shape == Engine::Shape::Cone) radius = (0.5f - height) / 2;
        if (solid.shape == Engine::Shape::Sphere) radius = std::sqrt(0.25f - height * height);
        for (int i = 0; i < Corners; ++i) {
            const float angle = static_cast<float>(i) * 2 * std::numbers::pi_v<float> / Corners;
            const Vector3 corner{
                std::clamp(std::sin(angle) * radius, -0.5f, 0.5f),
                height,
                std::clamp(std::cos(angle) * radius, -0.5f, 0.5f)};
            // The points lie in a unit cube, and this brings in the size, turn and place of the
            // solid in the current pose.
            const Vector3 point = solid.cubeToWorld().MapPoint(corner);
            reach = std::max(reach, std::hypot(point.x, point.z));
        }
    }
    return reach;
}

class DeathPoseTest : public Engine::StageFixture, public testing::WithParamInterface<const char*> {};

TEST_P(DeathPoseTest, StaysWithinTheBarsOfACage) {
    const auto figure =
        Engine::Template::Load("Prefabs/Characters/Survivors/char_" + std::string(GetParam())).Instantiate();
    const auto animator = figure->FindAll<Engine::Animator>().at(0);
    // The death must start from the caged pose, since its first movements depend on it.
    animator->SetInteger("state", static_cast<int>(Data::PlayerState::Locked));
    Frame(0.1);
    animator->SetInteger("state", static_cast<int>(Data::PlayerState::Dead));
    Frame();
    Frame(0.2); // until the hands have let go of the bars
    // Thirty frames of 0.05 seconds cover 1.5 seconds of the fall, not just its final pose.
    for (int frame = 0; frame < 30; ++frame) {
        Frame(0.05);
        for (const auto& solid : figure->FindAll<Engine::Solid>())
            ASSERT_LE(ReachOf(*solid), 0.61f) << solid->object()->name() << " in frame " << frame;
    }
    // A figure that kept standing would also stay within the bars, so the head must have come
    // down.
    EXPECT_LT(figure->FindNamed("head")->transform().position().y, 1.2f);
}

INSTANTIATE_TEST_SUITE_P(
    Survivors,
    DeathPoseTest,
    testing::Values("Hunter", "Jeck", "Mery", "Scientist", "Soldier", "Thief"),
    [](const auto& test) { return std::string(test.param); });

} // namespace
} // namespace GameCore
