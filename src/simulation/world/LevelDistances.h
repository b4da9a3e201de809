#pragma once

#include "reactive/cells/Cell.h"
#include "reactive/cells/CellsGraph.h"
#include "simulation/fwd.h"

#include <map>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

namespace GameCore::Common::Game {

/// How far each player is from the other objects. The distances are measured at the start of each pass of the
/// graph, and keep their values until the next.
class LevelDistances {
public:
    using Keys = std::pair<const GameInstance*, const GameInstance*>;

    LevelDistances(const std::vector<GameInstance*>& objects, CellsGraph& parent);

    /// Orders a pair: a player first, and of two players the one with the smaller id. A pair needs a player
    /// and another object.
    static std::optional<Keys> GetKeys(const GameInstance& a, const GameInstance& b);

    /// Returns the same cell for both orders; null for a pair without keys. Both must belong to the level.
    std::shared_ptr<ICell<float>> GetDistanceCell(const GameInstance& a, const GameInstance& b);

    void Dispose();

    CellsGraph UpdateGraph;

private:
    using DistanceCell = std::shared_ptr<Cell<float>>;

    void Measure();

    std::map<Keys, DistanceCell> cells;
    std::vector<std::pair<Keys, DistanceCell>> inOrder; ///< listeners mustn't be called in pointer order
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game
