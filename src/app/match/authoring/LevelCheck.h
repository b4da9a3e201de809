#pragma once

#include "engine/pathfinding/RoutePlanner.h"
#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <string>
#include <string_view>
#include <vector>

namespace GameCore {

/// Finds what would keep players or bots from finishing a match on a map.
class LevelCheck {
public:
    /// Returns a line for every broken rule, which names the object and its place in the scene. The map must
    /// be loaded.
    static std::vector<std::string> Faults(const Data::LevelData& level, const Engine::GridGraph& graph);

private:
    LevelCheck(const Data::LevelData& checked, const Engine::GridGraph& baked);

    void CheckAmounts();
    void CheckPlaces();
    /// Calls the member function `check` for each object, whose kind, number and place its faults then name.
    void CheckEach(std::string_view kind, const auto& objects, const auto& check);

    void CheckSpawn(const Data::SpawnData& spawn);
    void CheckGenerator(const Data::Generator& generator);
    void CheckCage(const Data::Cage& cage);
    void CheckWorkplace(const Data::GameInstance& object, float reach);
    void CheckDoor(const Data::Door& door);
    void CheckAnchors(const Data::GameInstance& object);
    /// Also opens the gate on the graph.
    void CheckGate(const Data::Gate& gate);
    void CheckExitBehind(const Data::Gate& gate);
    void CheckClosedExit(const Data::Exit& exit);
    void CheckOpenExit(const Data::Exit& exit);
    /// Names each corner in which a player could hide from every bot, or be hit through a wall.
    void CheckCorners();

    /// Whether a path leads from the first spawn point to the point itself.
    bool IsReachable(Tools::Point point);
    void Require(bool holds, std::string_view otherwise);

    const Data::LevelData& level;
    Engine::GridGraph graph;
    Engine::RoutePlanner planner{graph, {}};
    std::string subject = "the map";
    std::vector<std::string> faults;
};

} // namespace GameCore
