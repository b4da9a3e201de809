#pragma once

#include "simulation/fwd.h"
#include "simulation/world/MapSize.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace GameCore::Data {

/// One map. The objects in its lists are the very ones that a match plays with, so it serves one match.
struct LevelData {
    MapSize map;
    std::vector<std::shared_ptr<Generator>> generators;
    std::vector<std::shared_ptr<Door>> doors;
    std::vector<std::shared_ptr<Cage>> cages;
    std::vector<std::shared_ptr<Gate>> gates;
    std::vector<std::shared_ptr<Exit>> exits;
    std::vector<std::shared_ptr<SpawnData>> spawnPoints;

    /// Reads the text of a level file. Throws a std::runtime_error that tells where it is malformed.
    static LevelData FromJson(std::string_view text);
    std::string ToJson() const;

    /// Lets go of all objects, without disposing them.
    void Dispose() { *this = {}; }
};

} // namespace GameCore::Data
