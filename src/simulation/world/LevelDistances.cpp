/*
 * Makes the distance cells for a whole level up front, then refills them from one layer 0 listener
 * on its own graph. The map serves lookups and the vector serves measuring, and both hold the same
 * cells, so GetDistanceCell must add a new pair to both.
 */
#include "simulation/world/LevelDistances.h"

#include "simulation/replication/GameInstance.h"

namespace GameCore::Common::Game {

LevelDistances::LevelDistances(const std::vector<GameInstance*>& objects, CellsGraph& parent)
    : UpdateGraph(parent) {
    for (const GameInstance* player : objects) {
        if (!player->IsPlayer()) continue;
        // Two players meet twice here, and the second visit finds the cell of the first. A player
        // paired with itself has no keys, and nothing is made for it.
        for (const GameInstance* other : objects) {
            if (other->IsPlayer() || other->IsMapObject()) GetDistanceCell(*player, *other);
        }
    }
    // Layer 0, so that all that is derived from a distance follows in the same pass.
    UpdateGraph.ListenLayerUpdate([this] { Measure(); }, 0).AddTo(connections);
}

std::optional<LevelDistances::Keys> LevelDistances::GetKeys(const GameInstance& a, const GameInstance& b) {
    if (&a == &b || (!a.IsPlayer() && !b.IsPlayer())) return std::nullopt;
    // For players 7 and 3, both argument orders give (3, 7).
    const bool aGoesFirst = a.IsPlayer() && (!b.IsPlayer() || a.instanceId < b.instanceId);
    return aGoesFirst ? Keys(&a, &b) : Keys(&b, &a);
}

std::shared_ptr<ICell<float>> LevelDistances::GetDistanceCell(const GameInstance& a, const GameInstance& b) {
    const std::optional<Keys> keys = GetKeys(a, b);
    if (!keys) return nullptr;
    DistanceCell& cell = cells[*keys];
    if (!cell) {
        cell = MakeCell(a.Distance(b));
        inOrder.emplace_back(*keys, cell);
    }
    return cell;
}

void LevelDistances::Measure() {
    // By index and by copy, since a listener may ask for a new pair.
    for (std::size_t i = 0; i < inOrder.size(); ++i) {
        // The size is read again on each turn, so a pair added by a listener is still measured in
        // this pass.
        const auto [keys, cell] = inOrder[i];
        cell->value(keys.first->Distance(*keys.second));
        cell->RequestLazyUpdate();
    }
}

void LevelDistances::Dispose() {
    connections.Dispose();
    // The list is emptied before the first cell is disposed, so nothing that a disposal sets off
    // can find half-disposed pairs in it.
    for (const auto& [keys, cell] : std::exchange(inOrder, {})) cell->Dispose();
    cells.clear();
    UpdateGraph.Dispose();
}

} // namespace GameCore::Common::Game
