/*
 * Checks the files exported for each map, the scene objects that belong to them, and the rules
 * that an export enforces. The tests with a parameter run over all maps of the fixture and compare
 * the stored files and the live views with the map itself. The plain tests write an export to
 * temporary resources and export a map broken on purpose. After a change to a map its files have
 * to be exported again, or the first test fails.
 */
#include "app/match/authoring/MapExport.h"

#include "app/ExportedMapFixture.h"
#include "app/match/host/LevelFiles.h"
#include "app/match/objects/CageController.h"
#include "app/match/objects/DoorController.h"
#include "app/match/objects/ExitController.h"
#include "app/match/objects/GateController.h"
#include "app/match/objects/GeneratorController.h"
#include "engine/core/TemporaryResources.h"
#include "engine/scene/Stage.h"
#include "engine/scene/physics/Physics.h"
#include "engine/scene/rendering/Solid.h"
#include "engine/scene/templates/Template.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"

#include <gmock/gmock.h>
#include <set>

namespace GameCore {
namespace {

using Engine::Vector3;

using ExportedMapTest = ExportedMapFixture;

TEST_P(ExportedMapTest, HasTheFilesOfAFreshExport) {
    const MapExport fresh = MapExport::Of(*map);
    // The comparison is folded into one bool, so that a failure prints the command to run and not
    // the contents of whole files.
    const bool isCurrent = fresh.levelData == LevelFiles::LoadLevelData(name) &&
        fresh.graph == LevelFiles::LoadPathfindingGraph(name) &&
        fresh.graphSettings == LevelFiles::LoadPathfindingSettings(name);
    EXPECT_TRUE(isCurrent) << "run: maptool " << name;
}

TEST_P(ExportedMapTest, HasAViewOfItsOwnForEveryId) {
    // Gives the controllers a frame to enter themselves in the static maps that are read below.
    stage.Step();
    const auto expectViews = [](const auto& objects, const auto& views) {
        // Equal sizes, together with every id being found, mean that no view lacks an object and
        // no object lacks a view.
        EXPECT_EQ(views.size(), objects.size());
        for (const auto& object : objects) {
            // A failed ASSERT leaves only this lambda, so the other kinds of objects are still
            // checked.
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

    // The static maps outlive the scene. Views must take themselves out when destroyed, or the
    // next map would start with stale entries.
    map->Destroy();
    stage.Step();
    EXPECT_TRUE(GeneratorController::generators.empty() && DoorController::doors.empty());
}

TEST_P(ExportedMapTest, HasRoofsAndSeveralSurfacesUnderItsObjects) {
    std::set<std::tuple<float, float, float>> surfaces;
    for (const Vector3 place : Destinations()) {
        // The ray starts 10 units above the place and reaches 20 below it. Only the Minimap layer
        // is hit, so roofs and walls in between don't count.
        const Engine::Ray down{place + Vector3::Up * 10, -Vector3::Up};
        const auto hit = Engine::Physics::Raycast(down, 30, Engine::Layers::Mask({"Minimap"}));
        ASSERT_TRUE(hit);
        const Engine::Color color = hit->collider->object()->Get<Engine::Solid>()->material.color;
        // Surfaces are told apart by colour alone. The channels go into a tuple because a set
        // needs an order. Two different colours under the destinations are enough to pass.
        surfaces.insert({color.r, color.g, color.b});
    }
    EXPECT_GT(surfaces.size(), 1u);
    EXPECT_GT(map->FindAllTagged("Roof").size(), 1u);
}

INSTANTIATE_TEST_SUITE_P(Maps, ExportedMapTest, ExportedMapFixture::AllMaps(), ExportedMapFixture::NameOf);

TEST(MapExportTest, WritesTheFilesThatAMatchLoads) {
    const Engine::TemporaryResources resources;
    // The older file is there to show that Write replaces what it finds.
    resources.Write("config/City.json", "an older export");
    MapExport{"level", "graph", "settings"}.Write(Engine::Resources::folder(), "City");

    EXPECT_EQ(LevelFiles::LoadLevelData("City"), "level");
    EXPECT_EQ(LevelFiles::LoadPathfindingGraph("City"), "graph");
    EXPECT_EQ(LevelFiles::LoadPathfindingSettings("City"), "settings");
}

// One exception has to name all the faults, so the export must go on checking after the first. The
// objects are identified by number and place, so moving them in the Bunker scene means changing
// the expected texts too.
TEST(MapExportTest, NamesEveryObjectThatBreaksARule) {
    Engine::Stage stage;
    // The changes below break the rules one by one. The two thin boxes, along z 28 and x 28, close
    // off a corner, which cuts off the floor at x 29, z 32.9. The two added exits are reported 4.5
    // units from where they stand: the one at z 90 appears at z 85.5, and the one at the origin at
    // z -4.5.
    const auto map = Engine::Template::Parse(R"(
        <scenes.Bunker>
          <Set of="Cages/Cage" active="false"/>
          <Set of="SpawnPoints"><SpawnPoint type="Maniac" at="-28 0 -20"/></Set>
          <Set of="Generators/Generator/AnchorPoint" at="0 0 2.5"/>
          <Set of="Obstacles">
            <Box at="14 1 30" size="2"/>
            <Box at="31.4 1 -32" size="3 2 1.8"/>
            <Box at="30.4 1 28" size="5 2 0.5"/><Box at="28 1 30.4" size="0.5 2 5"/>
          </Set>
          <Set of="Doors/Door/AnchorPoint" at="0.25 0 1.2"/>
          <Set of="Gates/Gate/spawnPoint" BoxShape.size="5.6 3 4.4"/>
          <Set of="Exits/Exit/spawnPoint" at="1 0 -4"/>
          <Set of="Exits"><maps.Exit/><maps.Exit at="90 0 90"/></Set>
        </scenes.Bunker>)")
                         .Instantiate();

    using testing::HasSubstr;
    // AllOf requires every message, but further ones in the same exception would not fail the
    // test.
    EXPECT_THAT(
        [&] { MapExport::Of(*map); },
        testing::ThrowsMessage<std::runtime_error>(testing::AllOf(
            HasSubstr("the map has fewer than 6 cages"),
            HasSubstr("at x -28, z -20 is too near to the survivors"),
            HasSubstr("generator #1 at x -30, z 32 has an anchor from which it is out of reach"),
            HasSubstr("generator #2 at x 14, z 32 has an anchor that can't be reached, at x 12.4, z 32"),
            HasSubstr("door #1 at x -8, z 30 lacks an anchor on one side"),
            HasSubstr("gate #1 at x 0, z 34 blocks more than its opening frees"),
            HasSubstr("gate #1 at x 0, z 34 has no exit at least 3 units straight behind it"),
            HasSubstr("exit #3 at x 0, z -4.5 can be reached while the gates are closed"),
            HasSubstr("exit #4 at x 90, z 85.5 can't be reached through the open gates"),
            HasSubstr("the floor at x 31.8, z -33.3 is too far from the nearest path"),
            HasSubstr("the floor at x 29, z 32.9 is cut off"),
            HasSubstr("the floor at x 8.8, z 30.1 has its nearest path behind a wall"))));
}

} // namespace
} // namespace GameCore
