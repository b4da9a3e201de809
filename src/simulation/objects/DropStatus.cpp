/*
 * Works out whether a player is in reach of a drop and may take it. A graph of its own calls
 * `Refresh`, limited by a condition on distance and slots.
 */
#include "simulation/objects/DropStatus.h"

#include "simulation/gameplay/items/PlayerItems.h"
#include "simulation/objects/DropObject.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelDistances.h"

namespace GameCore::Data {

ItemDropStatus::ItemDropStatus(PlayerObject& picker, DropObject& target, CellsGraph& parent)
    : player(picker), drop(target), distance(picker.level->levelDistances->GetDistanceCell(picker, target)),
      graph(parent) {
    // The lambda makes a virtual call, so a derived class can replace the condition.
    graph.ParticipateInUpdateCondition = [this] { return GraphUpdateCondition(); };
    graph.ListenLayerUpdate([this] { Refresh(); }, 0).AddTo(connections);
    // This sets the first values even if the condition holds the graph back.
    Refresh();
}

bool ItemDropStatus::GraphUpdateCondition() const { return IsNear() && player.playerItems->HasEmptySlot(); }

bool ItemDropStatus::IsNear() const { return distance->value() <= DropObject::IgnoreDistance; }

void ItemDropStatus::Refresh() {
    // Updates run up to 3 but picking ends at 1.5, so a player walking off is still refreshed to
    // false in between.
    inAvailableRange.value(distance->value() <= DropObject::PickDistance);
    canBePicked.value(inAvailableRange.value() && drop.ReadyToBePicked->value());
    inAvailableRange.RequestLazyUpdate();
    canBePicked.RequestLazyUpdate();
}

} // namespace GameCore::Data
