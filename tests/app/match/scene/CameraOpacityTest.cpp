/*
 * Checks that scenery between the camera and the player fades enough to keep the player in view.
 * For each map, the first suite stands the player at every gate anchor, lets the fading run and
 * measures how much of the body is visible by casting rays from it to the camera. The second walks
 * past a roof in small steps and counts how often it is told to vanish.
 */
#include "app/match/scene/camera/CameraOpacity.h"

#include "app/MatchFixture.h"
#include "app/match/scene/TransparentObject.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/Stage.h"
#include "engine/scene/physics/OrientedBox.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/Solid.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>

namespace GameCore {
namespace {

using Data::Maps::Map;

class CameraOpacityTest : public MatchFixture, public testing::WithParamInterface<Map> {
protected:
    static bool IsSeen(Engine::Vector3 point) {
        const Engine::Transform& camera = Engine::Camera::Main()->transform();
        const Engine::Ray sight{point, (camera.position() - point).Normalized()};
        return std::ranges::none_of(Engine::Solid::All(), [&](const Engine::Solid* solid) {
            // Scenery at an opacity of 0.5 or less counts as see-through, and the players' own
            // bodies never block. What remains blocks if its turned box meets the ray within 100
            // units.
            return solid->material.opacity() > 0.5f && !IsFigure(*solid) &&
                Engine::OrientedBox(solid->cubeToWorld(), solid->transform().rotation())
                    .Intersect(sight, 100);
        });
    }

    /// Samples the player from the feet to the top of the head.
    static float SeenShare() {
        const Engine::Vector3 feet = ViewOf(me()).transform().position();
        const Engine::Vector3 right = Engine::Camera::Main()->transform().right();
        int seen = 0, samples = 0;
        for (const float height : {0.1f, 0.4f, 0.7f, 1.f, 1.3f, 1.6f, 1.9f}) {
            // The offsets run along the camera's right, so the samples spread across the body as
            // seen on screen. Seven heights by seven offsets give 49 points, so half means at
            // least 25.
            for (const float side : {-0.24f, -0.16f, -0.08f, 0.f, 0.08f, 0.16f, 0.24f}) {
                seen += IsSeen(feet + Engine::Vector3::Up * height + right * side);
                ++samples;
            }
        }
        return static_cast<float>(seen) / static_cast<float>(samples);
    }

private:
    static bool IsFigure(const Engine::Solid& solid) {
        // Climbs through the parents, because a solid may be a part deep inside a player's figure
        // while MoveController sits further up.
        for (auto object = solid.object(); object; object = object->parent()) {
            if (object->Get<MoveController>()) return true;
        }
        return false;
    }
};

TEST_P(CameraOpacityTest, HalfOfThePlayerIsSeenAtEveryGate) {
    EnterMatch({.map = GetParam()});
    for (const Data::Gate* gate : level().gates()) {
        for (const Tools::Point anchor : gate->anchors()) {
            Place(me(), anchor);
            Run(0.5f);
            // The message gives scene coordinates, whose z is the map's y negated.
            EXPECT_GE(SeenShare(), 0.5f) << "at x " << anchor.x << ", z " << -anchor.y;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Maps, CameraOpacityTest, testing::ValuesIn(EnumValues(Map())), [](const auto& test) {
    return std::string(ToText(test.param));
});

using VillageRoofTest = MatchFixture;

TEST_F(VillageRoofTest, VanishesOnceWhileThePlayerPasses) {
    EnterMatch({.map = Map::Village});
    std::vector<Engine::Handle<TransparentObject>> roofs;
    for (const auto& fader : Engine::Stage::Current().root()->FindAll<TransparentObject>()) {
        if (fader->object()->name() == "Roof") roofs.push_back(fader);
    }

    const Tools::Point from = Tools::Point::FromScene({-15, 0, -8.5f});
    const Tools::Point to = Tools::Point::FromScene({-12.4f, 0, 1});
    Place(me(), from);
    Run(2); // until the camera has followed
    int vanished = 0;
    bool wasHidden = false;
    for (float way = 0; way <= 1; way += 0.02f) {
        Place(me(), from + (to - from) * way);
        // Reads the alpha a roof is heading for, not the one it has reached, so a decision counts
        // at once. Several roofs hidden together count as one.
        const bool isHidden =
            std::ranges::any_of(roofs, [](const auto& roof) { return roof->targetAlpha == 0; });
        // Counts changes from shown to hidden; a roof that flickered on the way would raise the
        // count above 1.
        if (isHidden && !wasHidden) ++vanished;
        wasHidden = isHidden;
    }
    EXPECT_EQ(vanished, 1);
}

} // namespace
} // namespace GameCore
