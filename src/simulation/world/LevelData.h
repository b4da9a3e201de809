#pragma once

#include "simulation/fwd.h"
#include "simulation/world/MapSize.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace GameCore::Data {

/// One map. A match plays with the objects in its lists, so each match needs its own.
struct LevelData {
    MapSize map;
    std::vector<std::shared_ptr<Generator>> generators;
    std::vector<std::shared_ptr<Door>> doors;
    std::vector<std::shared_ptr<Cage>> cages;
    std::vector<std::shared_ptr<Gate>> gates;
    std::vector<std::shared_ptr<Exit>> exits;
    std::vector<std::shared_ptr<SpawnData>> spawnPoints;

    /// Reads the text of a level file. Throws a std::runtime_error that names the malformed entry.
    static LevelData FromJson(std::string_view text);
    std::string ToJson() const;

    /// Releases all objects without disposing them.
    void Dispose() { *this = {}; }
};

} // namespace GameCore::Data
