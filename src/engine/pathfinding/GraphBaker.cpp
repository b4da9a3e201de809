/*
 * Turns a map's boxes into a grid graph by testing the centre of each node against them. The
 * floors determine the extent of the grid; then floors open nodes, blocks make them solid, and
 * gates close what isn't solid. This order decides which box wins where several overlap.
 */
#include "engine/pathfinding/GraphBaker.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>
#include <utility>

namespace Engine {

namespace {

GridLayout LayoutOver(const std::vector<Bounds>& floors, float nodeSize) {
    if (floors.empty()) throw std::logic_error("a map without a floor has no path graph");
    // Starts from a real floor instead of zero, so a map far from the origin isn't stretched to
    // reach it.
    Vector3 min = floors.front().min();
    Vector3 max = floors.front().max();
    for (const Bounds& floor : floors) {
        min = {std::min(min.x, floor.min().x), 0, std::min(min.z, floor.min().z)};
        max = {std::max(max.x, floor.max().x), 0, std::max(max.z, floor.max().z)};
    }
    // Rounds up so that the grid covers the far edge: a floor 10.2 wide with nodes of 0.5 needs 21
    // of them.
    const float width = std::ceil((max.x - min.x) / nodeSize);
    const float depth = std::ceil((max.z - min.z) / nodeSize);
    constexpr auto most = static_cast<float>(GridLayout::MaxSide);
    // Phrased as a negation so that NaN fails too, and tested before the casts, which are
    // undefined for values that an int can't hold.
    if (!(width >= 1 && width <= most && depth >= 1 && depth <= most))
        throw std::logic_error("the floor of the map is too small or too large for a path graph");
    return {static_cast<int>(width), static_cast<int>(depth), nodeSize, min.x, min.z};
}

bool IsOver(const Bounds& floor, Vector3 position) {
    return std::abs(position.x - floor.center.x) <= floor.size.x / 2 &&
        std::abs(position.z - floor.center.z) <= floor.size.z / 2;
}

/// Lengths that differ by less count as equal: the last digits depend on the version of the maths library.
constexpr float Tolerance = 0.001f;

/// Whether a position is nearer to the box than `margin`, seen from above.
bool IsNear(const TurnedBox& box, Vector3 position, float margin) {
    const float radians = box.angle * std::numbers::pi_v<float> / 180;
    // The box's own axes after a clockwise turn: at 90 degrees, forward points along x and right
    // along negative z. Measured along them, a turned box can be tested like an upright one.
    const Vector3 right = {std::cos(radians), 0, -std::sin(radians)};
    const Vector3 forward = {std::sin(radians), 0, std::cos(radians)};
    const Vector3 offset = position - box.center;
    // A position right on the limit counts as outside: for a box 1 wide and a margin of 0.25, the
    // limit is 0.749, so 0.75 is out.
    return std::abs(Vector3::Dot(offset, right)) < box.size.x / 2 + margin - Tolerance &&
        std::abs(Vector3::Dot(offset, forward)) < box.size.z / 2 + margin - Tolerance;
}

} // namespace

GridGraph GraphBaker::Bake() const {
    const GridLayout layout = LayoutOver(floors, nodeSize);
    std::vector<GridNode> nodes(static_cast<std::size_t>(layout.nodeCount()));
    for (int index = 0; index < layout.nodeCount(); ++index) {
        GridNode& node = nodes[index];
        const Vector3 position = layout.ToScene(layout.Center(index), 0);
        for (const Bounds& floor : floors) {
            if (!IsOver(floor, position)) continue;
            // The old height counts only if another floor has set it. Otherwise the initial value
            // could win over a floor that lies lower.
            node.height =
                node.state == NodeState::Open ? std::max(node.height, floor.max().y) : floor.max().y;
            node.state = NodeState::Open;
        }
        // With half a node of margin, even the thinnest wall leaves no gap between two rows of nodes.
        for (const TurnedBox& block : blocks)
            if (IsNear(block, position, nodeSize / 2)) node.state = NodeState::Solid;
    }

    for (const Bounds& gate : gates) {
        for (const int index : layout.NodesIn(gate)) {
            // A gate that reaches into a wall doesn't turn the wall into something that can be
            // opened.
            if (nodes[index].state == NodeState::Solid) continue;
            nodes[index].state = NodeState::Closed;
            // The tag stays when the gate opens, since SetWalkable changes only the state.
            nodes[index].tag = gateTag;
        }
    }
    return GridGraph(layout, std::move(nodes));
}

} // namespace Engine
