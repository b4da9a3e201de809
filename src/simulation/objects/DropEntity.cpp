/*
 * Asks the owning drop; an entity without one counts as not on the server.
 */
#include "simulation/objects/DropEntity.h"

#include "simulation/objects/DropObject.h"

namespace GameCore::Data {

bool DropEntity::isServer() const { return dropObject && dropObject->isServer(); }

} // namespace GameCore::Data
