/*
 * Checks that each map's exported files agree with its scene, and that the export refuses maps
 * that break its rules. The parameterised tests load the scene, the level data and the path graph
 * of one map, then compare them or use them together: routes planned on the graph are walked by a
 * capsule among the scene's colliders. The last test needs no exported files; it alters the Bunker
 * scene in one respect at a time and expects the export to name the fault.
 */
#include "app/client/authoring/MapExport.h"

#include "app/client/host/LevelFiles.h"
#include "app/client/objects/CageController.h"
#include "app/client/objects/DoorController.h"
#include "app/client/objects/ExitController.h"
#include "app/client/objects/GateController.h"
#include "app/client/objects/GeneratorController.h"
#include "config/Map.h"
#include "engine/core/Format.h"
#include "engine/pathfinding/GraphFile.h"
#include "engine/pathfinding/RoutePlanner.h"
#include "engine/scene/Stage.h"
#include "engine/scene/physics/CapsuleController.h"
#include "engine/scene/physics/Physics.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/match/MapRules.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/LevelData.h"
#include "simulation/world/SpawnData.h"

#include <gmock/gmock.h>
#include <set>

namespace GameCore {
namespace {

using Engine::Vector3;

class ExportedMapTest : public testing::TestWithParam<Data::Maps::Map> {
protected:
    /// Returns the spawn points, the exits and one anchor of every other object.
    std::vector<Vector3> Destinations() const {
        // The order is fixed by the level data, and the path test relies on the indices: they
        // decide which pairs are walked and which way the doors swing.
        std::vector<Vector3> places;
        for (const auto& spawn : level.spawnPoints) places.push_back(spawn->position.ToScene());
        for (const auto& exit : level.exits) places.push_back(exit->GetPosition().ToScene());
        const auto addAnchors = [&](const auto& objects) {
            for (const auto& object : objects) places.push_back(object->anchors().back().ToScene());
        };
        addAnchors(level.generators);
        addAnchors(level.cages);
        addAnchors(level.gates);
        return places;
    }

    // A gate blocks both the graph and the scene. Were just the graph opened, the planner would
    // send the body against a collider; were just the collider disabled, routes would still treat
    // the gate as closed.
    void OpenGates() {
        for (const auto& gate : level.gates) graph.OpenPassage(Common::Game::MapRules::PassageOf(*gate), 0);
        for (const auto& gate : map->FindAll<GateController>()) gate->collider->enabled(false);
    }

    void SwingDoors(float degrees) {
        // Sets the tween's value directly instead of playing it, so the doors stand at the full
        // angle without waiting for an animation.
        for (const auto& door : map->FindAll<DoorController>()) door->openTween->value({0, degrees, 0});
        stage.Step();
    }

    /// Moves the body along the path, and returns how far colliders have pushed it off at most.
    static float Follow(Engine::CapsuleController& body, const std::vector<Vector3>& path) {
        // The body is put on the first corner and then moved corner by corner. Each move starts
        // from where the body really is, so an earlier push is corrected by the next move rather
        // than added to it. The deviation is measured at the corners, not between them.
        float deviation = 0;
        body.transform().position(path.front());
        for (const Vector3 corner : path) {
            body.Move(corner - body.transform().position());
            deviation = std::max(deviation, body.transform().position().Distance(corner));
        }
        return deviation;
    }

    // The three members below `stage` are built from `name`, so it has to stay first.
    const std::string name{ToText(GetParam())};
    Engine::Stage stage;
    const Engine::Handle<Engine::SceneObject> map = Engine::Template::Load("scenes/" + name).Instantiate();
    const Data::LevelData level = Data::LevelData::FromJson(LevelFiles::LoadLevelData(name));
    // Not const, unlike the level, because `OpenGates` changes it.
    Engine::GridGraph graph = Engine::GraphFile::Read(LevelFiles::LoadPathfindingGraph(name));
};

TEST_P(ExportedMapTest, HasTheFilesOfAFreshExport) {
    const MapExport fresh = MapExport::Of(*map);
    // One combined bool keeps the contents of the files out of the failure message, which instead
    // gives the command that renews them.
    const bool isCurrent = fresh.levelData == LevelFiles::LoadLevelData(name) &&
        fresh.graph == LevelFiles::LoadPathfindingGraph(name) &&
        fresh.graphSettings == LevelFiles::LoadPathfindingSettings(name);
    EXPECT_TRUE(isCurrent) << "run: maptool " << name;
}

TEST_P(ExportedMapTest, HasAViewOfItsOwnForEveryId) {
    // The static view lists are read after a step, and the positions along with them.
    stage.Step();
    const auto expectViews = [](const auto& objects, const auto& views) {
        // Equal counts together with a view found for each object's id rule out both missing and
        // surplus views.
        EXPECT_EQ(views.size(), objects.size());
        for (const auto& object : objects) {
            ASSERT_TRUE(views.contains(object->uniqueId));
            const Vector3 place = views.at(object->uniqueId)->GetSceneObject()->transform().position();
            EXPECT_EQ(place, object->GetPosition().ToScene());
        }
    };
    expectViews(level.generators, GeneratorController::generators);
    expectViews(level.doors, DoorController::doors);
    expectViews(level.cages, CageController::cages);
    expectViews(level.gates, GateController::gates);
    expectViews(level.exits, ExitController::exits);

    // The lists are static and would carry stale views into the next map's test, so they must
    // empty themselves once the scene is gone.
    map->Destroy();
    stage.Step();
    EXPECT_TRUE(GeneratorController::generators.empty() && DoorController::doors.empty());
}

TEST_P(ExportedMapTest, HasRoofsAndSeveralSurfacesUnderItsObjects) {
    std::set<std::tuple<float, float, float>> surfaces;
    for (const Vector3 place : Destinations()) {
        // Starts 10 units above the place and reaches 30 down, so it covers ground as far as 20
        // units below. The mask leaves "Minimap" as the one layer that can be hit.
        const Engine::Ray down{place + Vector3::Up * 10, -Vector3::Up};
        const auto hit = Engine::Physics::Raycast(down, 30, Engine::Layers::Mask({"Minimap"}));
        ASSERT_TRUE(hit);
        const Engine::Color color = hit->collider->object()->Get<Engine::Solid>()->material.color;
        surfaces.insert({color.r, color.g, color.b});
    }
    // The set drops equal colours, so a map with a single ground colour gives size 1 and fails.
    EXPECT_GT(surfaces.size(), 1u);
    EXPECT_GT(map->FindAllTagged("Roof").size(), 1u);
}

TEST_P(ExportedMapTest, LetsABodyFollowThePathsBetweenAllObjects) {
    const auto body = stage.root()->Create("Body")->Add<Engine::CapsuleController>();
    body->object()->layer(Engine::Layers::Number("Character"));
    // Done before the planner is given the graph, so that routes through the gates are open to it.
    OpenGates();
    Engine::RoutePlanner planner(graph, {});
    const std::vector<Vector3> places = Destinations();
    for (std::size_t from = 0; from < places.size(); ++from) {
        // Doors swing one way for odd starting points and the other way for even ones, so paths
        // are tried against both positions.
        SwingDoors(from % 2 ? DoorController::SwingDegrees : -DoorController::SwingDegrees);
        // Walks each pair in one direction: with three places these are 1 to 0, 2 to 0 and 2 to 1.
        for (std::size_t to = 0; to < from; ++to) {
            const auto& path = planner.Plan({places[from], places[to]}, Engine::AllTags);
            // Stops the test if the route ends short of its goal, where following it would prove
            // nothing.
            ASSERT_EQ(path.back(), places[to]);
            EXPECT_LT(Follow(*body, path), 0.1f) << Engine::Format(
                "from {0} {1} to {2} {3}", places[from].x, places[from].z, places[to].x, places[to].z);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(
    Maps, ExportedMapTest, testing::ValuesIn(EnumValues(Data::Maps::Map())), [](const auto& test) {
        return std::string(ToText(test.param));
    });

TEST(MapExportTest, NamesTheObjectThatBreaksARule) {
    // Each case pairs a change to the map with a part of the message it must cause. Several parts
    // include the object's number and position, so the export has to blame the right object.
    const std::pair<const char*, const char*> cases[]{
        {"<Set of='Generators/Generator' active='false'/>", "the map has fewer than 9 generators"},
        {"<Set of='Obstacles'><Box at='-30 1 30' size='2'/></Set>",
         "generator #1 at x -30, z 32 has an anchor that can't be reached"},
        {"<Set of='Cages/Cage/AnchorPoint' at='0 0 2.5'/>", "has an anchor from which it is out of reach"},
        {"<Set of='Doors/Door/AnchorPoint' at='0.25 0 1.2'/>", "lacks an anchor on one side"},
        {"<Set of='Exits/Exit/spawnPoint' at='1 0 -4'/>",
         "gate #1 at x 0, z 34 has no exit at least 3 units"},
        {"<Set of='Exits/Exit/spawnPoint' at='0 0 4'/>", "can be reached while the gates are closed"},
        {"<Set of='Gates/Gate/spawnPoint' BoxShape.size='5.6 3 4.4'/>", "blocks more than its opening frees"},
        {"<Set of='SpawnPoints'><SpawnPoint type='Maniac' at='-28 0 -20'/></Set>",
         "is too near to the survivors"}};
    for (const auto& [change, fault] : cases) {
        // A new stage for each case keeps one broken map from affecting the next.
        Engine::Stage stage;
        const auto map = Engine::Template::Parse(Engine::Format("<scenes.Bunker>{0}</scenes.Bunker>", change))
                             .Instantiate();
        EXPECT_THAT(
            [&] { MapExport::Of(*map); },
            testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr(fault)));
    }
}

} // namespace
} // namespace GameCore
