#pragma once

#include "reactive/cells/StaticCell.h"
#include "simulation/replication/GameInstance.h"

namespace GameCore::Data {

/// An object that never moves. It must have its place by the time its `Position` is first read.
class FixedObject : public GameInstance {
public:
    const ICell<Point>& Position() const final;
    /// Returns the position of its spawn point.
    Point GetPosition() const override;

private:
    mutable std::optional<StaticCell<Point>> positionCell;
};

/// A fixed object that the level's data places.
class MapObject : public FixedObject {
public:
    bool IsMapObject() const final { return true; }
};

} // namespace GameCore::Data
