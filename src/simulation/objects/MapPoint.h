#pragma once

#include "simulation/objects/FixedObject.h"

namespace GameCore::Data {

/// Marks a spot where no object stands, such as the goal of a bot's walk. No level registers it.
class MapPoint : public FixedObject {
public:
    static std::shared_ptr<MapPoint> Spawn(Point at);

    Point position;

    Point GetPosition() const final { return position; }
};

} // namespace GameCore::Data
