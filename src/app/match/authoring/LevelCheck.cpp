#include "app/match/authoring/LevelCheck.h"

#include "app/match/authoring/Corners.h"
#include "app/match/scene/GeomUtils.h"
#include "engine/core/text/Format.h"
#include "simulation/match/MapRules.h"
#include "simulation/objects/Cage.h"
#include "simulation/objects/Door.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/world/LevelData.h"
#include "simulation/world/SpawnData.h"

#include <algorithm>
#include <functional>

namespace GameCore {
namespace {

using Data::SpawnType;
using Tools::Point;

constexpr float EdgeReach = 0.9f;
constexpr float GeneratorReach = 1.8f;
constexpr float CageReach = 1.5f; // the range of healing: a freed survivor may wait inside for it
constexpr float GateReach = 3;
constexpr float LeastExitDistance = 3;
constexpr float LeastManiacDistance = 25;
constexpr float HitReach = 2.5f;
constexpr float CornerSize = 3;
constexpr float ChestHeight = 1;
constexpr float PlaceTolerance = 0.01f;

Point PositionOf(const Data::SpawnData& spawn) { return spawn.position; }
Point PositionOf(const Data::GameInstance& object) { return object.GetPosition(); }

std::string PlaceOf(Point point) {
    const Engine::Vector3 place = point.ToScene();
    return Engine::Format("x {0:0.#}, z {1:0.#}", place.x, place.z);
}

/// Returns the offset of a point from a flat object: x along the object, and y across it.
Point OffsetFrom(const Data::GameInstance& object, Point point) {
    const std::vector<float>& corners = object.spawnPoint->rectRaw;
    const auto corner = [&](std::size_t i) { return Point(corners.at(2 * i), -corners.at(2 * i + 1)); };
    const Point along = std::ranges::max({corner(1) - corner(0), corner(2) - corner(1)}, {}, &Point::Length);
    return (point - object.GetPosition()).Rotate(-along.Direction());
}

} // namespace

std::vector<std::string> LevelCheck::Faults(const Data::LevelData& level, const Engine::GridGraph& graph) {
    LevelCheck check(level, graph);
    check.CheckAmounts();
    if (!level.spawnPoints.empty()) check.CheckPlaces();
    return check.faults;
}

LevelCheck::LevelCheck(const Data::LevelData& checked, const Engine::GridGraph& baked)
    : level(checked), graph(baked) {}

void LevelCheck::CheckAmounts() {
    const auto spawns = [this](SpawnType type) {
        return std::ranges::count(level.spawnPoints, type, &Data::SpawnData::type);
    };
    Require(level.generators.size() >= 9, "has fewer than 9 generators");
    Require(level.cages.size() >= 6, "has fewer than 6 cages");
    Require(level.gates.size() >= 2, "has fewer than 2 gates");
    Require(spawns(SpawnType::Survivor) >= 4, "has fewer than 4 spawn points for survivors");
    Require(spawns(SpawnType::Maniac) >= 1, "has no spawn point for the maniac");
    Require(spawns(SpawnType::Chest) >= 1, "has no spawn point for chests");
}

void LevelCheck::CheckEach(std::string_view kind, const auto& objects, const auto& check) {
    int number = 0;
    for (const auto& object : objects) {
        subject = Engine::Format("{0} #{1} at {2}", kind, ++number, PlaceOf(PositionOf(*object)));
        std::invoke(check, this, *object);
    }
}

// The gates are closed until their own check opens them.
void LevelCheck::CheckPlaces() {
    CheckEach("spawn point", level.spawnPoints, &LevelCheck::CheckSpawn);
    CheckEach("generator", level.generators, &LevelCheck::CheckGenerator);
    CheckEach("cage", level.cages, &LevelCheck::CheckCage);
    CheckEach("door", level.doors, &LevelCheck::CheckDoor);
    CheckEach("exit", level.exits, &LevelCheck::CheckClosedExit);
    CheckEach("gate", level.gates, &LevelCheck::CheckGate);
    CheckEach("exit", level.exits, &LevelCheck::CheckOpenExit);
    CheckCorners();
}

void LevelCheck::CheckSpawn(const Data::SpawnData& spawn) {
    const auto isNearSurvivor = [&](const auto& other) {
        return other->type == SpawnType::Survivor &&
            other->position.Distance(spawn.position) < LeastManiacDistance;
    };
    Require(IsReachable(spawn.position), "can't be reached");
    if (spawn.type == SpawnType::Maniac)
        Require(std::ranges::none_of(level.spawnPoints, isNearSurvivor), "is too near to the survivors");
}

void LevelCheck::CheckGenerator(const Data::Generator& generator) {
    CheckWorkplace(generator, GeneratorReach);
}

void LevelCheck::CheckCage(const Data::Cage& cage) { CheckWorkplace(cage, CageReach); }

void LevelCheck::CheckWorkplace(const Data::GameInstance& object, float reach) {
    const auto rectangle = object.Rect();
    const auto isWithinReach = [&](Point anchor) {
        return rectangle && anchor.Distance(rectangle->GetNearestEdgePoint(anchor)) <= EdgeReach &&
            object.Distance(anchor) <= reach;
    };
    CheckAnchors(object);
    Require(
        std::ranges::all_of(object.anchors(), isWithinReach), "has an anchor from which it is out of reach");
}

void LevelCheck::CheckDoor(const Data::Door& door) {
    const auto isInFront = [&](Point anchor) { return OffsetFrom(door, anchor).y > 0; };
    const auto opensDoor = [&](Point anchor) {
        return door.Distance(anchor) < Data::Door::distanceToOpenDoorForSurvivor;
    };
    const std::vector<Point>& anchors = door.anchors();
    CheckAnchors(door);
    Require(IsReachable(door.GetPosition()), "can't be passed");
    Require(std::ranges::all_of(anchors, opensDoor), "has an anchor that is too far away");
    Require(
        std::ranges::any_of(anchors, isInFront) && !std::ranges::all_of(anchors, isInFront),
        "lacks an anchor on one side");
}

void LevelCheck::CheckAnchors(const Data::GameInstance& object) {
    Require(!object.anchors().empty(), "has no anchor");
    for (const Point anchor : object.anchors())
        Require(IsReachable(anchor), "has an anchor that can't be reached, at " + PlaceOf(anchor));
}

void LevelCheck::CheckGate(const Data::Gate& gate) {
    CheckWorkplace(gate, GateReach);
    CheckExitBehind(gate);

    const Engine::Bounds passage = Common::Game::MapRules::PassageOf(gate);
    graph.SetWalkable(passage, true);
    const auto isClosed = [this](int node) { return graph.nodes()[node].state == Engine::NodeState::Closed; };
    Require(
        std::ranges::none_of(graph.layout().NodesIn({passage.center, passage.size * 2}), isClosed),
        "blocks more than its opening frees");
}

void LevelCheck::CheckExitBehind(const Data::Gate& gate) {
    const auto isStraightBehind = [&](const auto& exit) {
        const Point offset = OffsetFrom(gate, exit->GetPosition());
        return std::abs(offset.x) < PlaceTolerance && std::abs(offset.y) >= LeastExitDistance;
    };
    const auto nearest =
        std::ranges::min_element(level.exits, {}, [&](const auto& e) { return gate.Distance(*e); });
    Require(
        nearest != level.exits.end() && isStraightBehind(*nearest),
        "has no exit at least 3 units straight behind it");
}

void LevelCheck::CheckClosedExit(const Data::Exit& exit) {
    Require(!IsReachable(exit.GetPosition()), "can be reached while the gates are closed");
}

void LevelCheck::CheckOpenExit(const Data::Exit& exit) {
    Require(IsReachable(exit.GetPosition()), "can't be reached through the open gates");
}

void LevelCheck::CheckCorners() {
    const Engine::GridLayout& layout = graph.layout();
    const Engine::WalkMap paths(graph, Engine::AllTags);
    const int area = paths.area(paths.Nearest(level.spawnPoints.front()->position.ToScene()));
    std::vector<Point> named;
    for (const Engine::Vector3 place : Corners::Find(paths, area)) {
        const Point corner = Point::FromScene(place);
        const auto isBeside = [&](Point other) { return corner.Distance(other) < CornerSize; };
        if (std::ranges::any_of(named, isBeside)) continue;

        // A path to a place off the paths ends in the middle of a node.
        const Engine::Vector3 end = layout.ToScene(layout.Center(paths.Nearest(place, area)), 0);
        const Engine::Vector3 chest = Engine::Vector3::Up * ChestHeight;
        std::string_view fault;
        if (paths.area(layout.NodeAt(place)) != 0)
            fault = "is cut off";
        else if (corner.Distance(Point::FromScene(end)) > HitReach)
            fault = "is too far from the nearest path";
        else if (!GeomUtils::BasicRaycast(place + chest, end + chest, {"Walls"}))
            fault = "has its nearest path behind a wall";
        else
            continue;
        faults.push_back(Engine::Format("the floor at {0} {1}", PlaceOf(corner), fault));
        named.push_back(corner);
    }
}

bool LevelCheck::IsReachable(Point point) {
    const Engine::PathRequest request{level.spawnPoints.front()->position.ToScene(), point.ToScene()};
    const std::vector<Engine::Vector3>& path = planner.Plan(request, Engine::AllTags);
    const auto isThere = [&](Engine::Vector3 end) {
        return point.Distance(Point::FromScene(end)) < PlaceTolerance;
    };
    return !path.empty() && isThere(path.back()) && isThere(planner.Nearest(request.target));
}

void LevelCheck::Require(bool holds, std::string_view otherwise) {
    if (!holds) faults.push_back(subject + ' ' + std::string(otherwise));
}

} // namespace GameCore
