/*
 * Serves the spawn point's position through a cell that is built once.
 */
#include "simulation/objects/FixedObject.h"

#include "simulation/world/SpawnData.h"

#include <stdexcept>

namespace GameCore::Data {

const ICell<Point>& FixedObject::Position() const {
    // After the first read, a changed spawn point no longer shows here.
    if (!positionCell) positionCell.emplace(GetPosition());
    return *positionCell;
}

Point FixedObject::GetPosition() const {
    if (!spawnPoint) throw std::logic_error(ToString() + " has no spawn point");
    return spawnPoint->position;
}

} // namespace GameCore::Data
