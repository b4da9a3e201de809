/*
 * Checks that the paths planned on a map's baked graph can really be walked among its colliders.
 * The gates are opened, the doors are swung to one side or the other, and a capsule follows the
 * planned path between each pair of destinations. The test fails where colliders push the body
 * aside by 0.1 units or more.
 */
#include "app/ExportedMapFixture.h"
#include "app/match/authoring/PathBaking.h"
#include "app/match/objects/DoorController.h"
#include "app/match/objects/GateController.h"
#include "engine/core/text/Format.h"
#include "engine/pathfinding/RoutePlanner.h"
#include "engine/scene/physics/CapsuleController.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/match/MapRules.h"
#include "tools/geometry/Point.h"

#include <algorithm>

namespace GameCore {
namespace {

using Engine::Vector3;

class BakedPathsTest : public ExportedMapFixture {
protected:
    // A gate must open twice: in the graph, so that paths lead through it, and in the physics, so
    // that the body can pass. With only one of them, planner and body would disagree.
    void OpenGates() {
        for (const auto& gate : level.gates) graph.OpenPassage(Common::Game::MapRules::PassageOf(*gate), 0);
        for (const auto& gate : map->FindAll<GateController>()) gate->collider->enabled(false);
    }

    void SwingDoors(float degrees) {
        // Sets the end position directly instead of playing the animation. The step then lets the
        // scene take up the new angles before a body moves.
        for (const auto& door : map->FindAll<DoorController>()) door->openTween->value({0, degrees, 0});
        stage.Step();
    }

    /// Moves the body along the path, and returns how far colliders have pushed it aside at most.
    static float Follow(Engine::CapsuleController& body, const std::vector<Vector3>& path) {
        float deviation = 0;
        // Needs a path with at least one point. The body is put on the first, so the first move
        // has length zero.
        body.transform().position(path.front());
        for (const Vector3 corner : path) {
            // Each move starts from where the body really is, so what remains afterwards is how
            // far it was kept from this corner.
            body.Move(corner - body.transform().position());
            deviation =
                std::max(deviation, Tools::Point::FromScene(corner - body.transform().position()).Length());
        }
        return deviation;
    }

    // Baked while the gates are still closed, so tests that need them open call OpenGates first.
    Engine::GridGraph graph = PathBaking::Bake(*map);
};

TEST_P(BakedPathsTest, LetsABodyFollowThePathsBetweenAllObjects) {
    const auto body = stage.root()->Create("Body")->Add<Engine::CapsuleController>();
    body->object()->layer(Engine::Layers::Number("Character"));
    OpenGates();
    Engine::RoutePlanner planner(graph, {});
    const std::vector<Vector3> places = Destinations();
    for (std::size_t from = 0; from < places.size(); ++from) {
        // The side alternates with the start, so both positions of the doors are covered, though
        // not for each pair.
        SwingDoors(from % 2 ? DoorController::SwingDegrees : -DoorController::SwingDegrees);
        // Takes each pair once and in one direction: 10 places make 45 paths.
        for (std::size_t to = 0; to < from; ++to) {
            const auto& path = planner.Plan({places[from], places[to]}, Engine::AllTags);
            // A path that stops short could be followed without trouble, so its end is checked
            // before it is walked.
            ASSERT_EQ(path.back(), places[to]);
            EXPECT_LT(Follow(*body, path), 0.1f) << Engine::Format(
                "from {0} {1} to {2} {3}", places[from].x, places[from].z, places[to].x, places[to].z);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Maps, BakedPathsTest, ExportedMapFixture::AllMaps(), ExportedMapFixture::NameOf);

} // namespace
} // namespace GameCore
