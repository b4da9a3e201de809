#pragma once

#include "tools/geometry/Point.h"

#include <string>
#include <vector>

namespace GameCore::Data {

/// The numbers stand in level files.
enum class SpawnType { Survivor, Maniac, Generator, Door, Chest, Cages, Gate, Exit };

/// A spawn point of a map, with the dimensions of its scene object.
struct SpawnData {
    Tools::Point position;
    std::vector<float> anchorsRaw; ///< x0, y0, x1, y1, ... on the floor of the match

    float x1 = 0, y1 = 0, z1 = 0; ///< the centre of the object's bounds in the scene
    float x2 = 0, y2 = 0, z2 = 0; ///< half their width + 1, their height, half their depth + 1

    bool hasRect = false;       ///< a box, of which rectRaw holds the corners
    std::vector<float> rectRaw; ///< x0, z0, x1, z1, ... in the scene, whose z is the negated y of the match

    SpawnType type = SpawnType::Survivor;

    // These are not stored.
    std::string instanceId; ///< which object of the scene it is, while a level is authored
    bool ignore = false;    ///< a player has taken the spot
};

} // namespace GameCore::Data
