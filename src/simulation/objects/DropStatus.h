#pragma once

#include "reactive/cells/Cell.h"
#include "reactive/cells/CellsGraph.h"
#include "simulation/fwd.h"

#include <memory>

namespace GameCore::Data {

/// Whether one player can pick up one drop.
class IDropStatus {
public:
    virtual ~IDropStatus() = default;

    virtual DropObject& Drop() const = 0;
    virtual const ICell<bool>& CanBePicked() const = 0;
    virtual void Dispose() = 0;
};

/// The status of an item. It is refreshed in each pass of the graph while the player is near and has an empty
/// slot.
class ItemDropStatus : public IDropStatus {
public:
    ItemDropStatus(PlayerObject& picker, DropObject& target, CellsGraph& parent);

    DropObject& Drop() const override { return drop; }
    const ICell<bool>& InAvailableRange() const { return inAvailableRange; }
    const ICell<bool>& CanBePicked() const override { return canBePicked; }
    void Dispose() override { graph.Dispose(); }

protected:
    virtual bool GraphUpdateCondition() const;
    bool IsNear() const;

private:
    void Refresh();

    PlayerObject& player;
    DropObject& drop;
    const std::shared_ptr<ICell<float>> distance;
    Cell<bool> inAvailableRange;
    Cell<bool> canBePicked;
    CellsGraph graph;
    ConnectionCollector connections;
};

/// The status of a drop that needs no slot.
class NonItemDropStatus final : public ItemDropStatus {
public:
    using ItemDropStatus::ItemDropStatus;

private:
    bool GraphUpdateCondition() const override { return IsNear(); }
};

} // namespace GameCore::Data
