#pragma once

#include "engine/pathfinding/GridLayout.h"

#include <array>
#include <cstdint>
#include <numbers>
#include <vector>

namespace Engine {

/// A step from a node to one of its eight neighbours.
struct GridStep {
    int x;
    int z;
};

/// First the straight steps, then the diagonal ones; step i + 4 leads between the steps i and i + 1.
inline constexpr std::array<GridStep, 8> GridSteps = {
    {{1, 0}, {0, 1}, {-1, 0}, {0, -1}, {1, 1}, {-1, 1}, {-1, -1}, {1, -1}}};

constexpr bool IsDiagonal(int step) { return step >= 4; }
constexpr int OppositeStep(int step) { return step ^ 2; }

/// A set of steps, as a bit for each.
using GridStepSet = std::uint8_t;
constexpr bool Contains(GridStepSet steps, int step) { return (steps >> step & 1) != 0; }

enum class NodeState : std::uint8_t {
    Solid,  ///< no floor, or a permanent obstacle
    Closed, ///< can't be walked for now: a closed gate, a cage
    Open
};

struct GridNode {
    float height = 0;
    NodeState state = NodeState::Solid;
    std::uint8_t tag = 0; ///< below TagCount; requesters say which tags they may cross

    GridStepSet connections = 0;    ///< the steps that no wall prevents, also those to closed nodes
    GridStepSet shortDiagonals = 0; ///< those of its diagonal steps that cost no more than straight ones
};

inline constexpr int TagCount = 32;

/// The floor of a map as a grid of nodes. A straight step to the next node costs 1, a diagonal one √2.
/// A change takes effect on every path that is calculated later.
class GridGraph {
public:
    /// Connects all neighbours that aren't solid.
    GridGraph(const GridLayout& layout, std::vector<GridNode> nodes);

    const GridLayout& layout() const { return grid; }
    const std::vector<GridNode>& nodes() const { return all; }
    /// Is incremented by every change.
    int revision() const { return changes; }

    /// Closes or opens all nodes of a box, the solid ones excepted. May be repeated and undone.
    void SetWalkable(const Bounds& box, bool walkable);
    /// Opens a passage, also through solid nodes: the nodes of the box and all their neighbours get the tag.
    /// Each step from or to a node of the box costs 1.
    void OpenPassage(const Bounds& box, std::uint8_t tag);

    float Cost(int node, int step) const {
        return IsDiagonal(step) && !Contains(all[node].shortDiagonals, step) ? std::numbers::sqrt2_v<float>
                                                                             : 1;
    }
    /// The most that any path can save through the cheap diagonal steps of passages.
    float savings() const { return saved; }

private:
    /// Returns the node that a step leads to, or -1 outside the grid.
    int Neighbor(int node, int step) const;
    bool IsFloor(int node) const { return node >= 0 && all[node].state != NodeState::Solid; }

    GridLayout grid;
    std::vector<GridNode> all;
    int changes = 0;
    float saved = 0;
};

} // namespace Engine
