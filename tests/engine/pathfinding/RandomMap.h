/*
 * Makes random grids for tests of path finding, together with a slow but simple measure of their
 * shortest ways that a real search can be held against. The nodes are drawn first and become the
 * graph, in which a passage may then be opened. Lengths reads the finished graph through CanStep
 * and IsUsable, so that passage counts there too.
 */
#pragma once

#include "engine/core/Random.h"
#include "engine/pathfinding/WalkMap.h"

#include <limits>
#include <numbers>
#include <vector>

namespace Engine {

/// A map of rubble, with open gates in it (tag 3) and now and then a passage that was opened later.
class RandomMap {
public:
    static constexpr int Width = 14;
    static constexpr int Depth = 11;

    // The place is drawn before the coin that decides on the passage, so both outcomes take the
    // same number of draws here.
    explicit RandomMap(Random& random) : graph({Width, Depth, 0.5f, -3, 2}, Nodes(random)) {
        const Vector3 middle = graph.layout().ToScene(graph.layout().Center(random.Next(Width * Depth)), 0);
        if (random.Next(2) == 0) graph.OpenPassage({middle, {3, 1, 1.6f}}, 3);
    }

    /// The length of the shortest way to each node, found by trying every step until nothing gets shorter.
    std::vector<float> Lengths(int start, TagSet tags) const {
        std::vector<float> lengths(Width * Depth, std::numeric_limits<float>::infinity());
        lengths[start] = 0;
        for (bool shorter = true; shorter;) {
            shorter = false;
            for (int node = 0; node < Width * Depth; ++node) {
                for (int step = 0; step < 8; ++step) {
                    if (!CanStep(node, step, tags)) continue;
                    const int next = node + GridSteps[step].z * Width + GridSteps[step].x;
                    const float length = lengths[node] + graph.Cost(node, step);
                    // A node not yet reached offers infinity, which is never shorter, so it needs
                    // no check of its own. The margin keeps rounding from counting as a gain.
                    if (length >= lengths[next] - 1e-4f) continue;
                    lengths[next] = length;
                    shorter = true;
                }
            }
        }
        return lengths;
    }

    bool IsUsable(int x, int z, TagSet tags) const {
        if (x < 0 || x >= Width || z < 0 || z >= Depth) return false;
        const GridNode& node = graph.nodes()[z * Width + x];
        // Bit n of the mask admits tag n: 8 admits tag 3 alone, 9 admits tags 0 and 3.
        return node.state == NodeState::Open && (tags >> node.tag & 1) != 0;
    }

    GridGraph graph;

private:
    static std::vector<GridNode> Nodes(Random& random) {
        std::vector<GridNode> nodes(Width * Depth);
        for (GridNode& node : nodes) {
            node.state = random.Next(10) < 7 ? NodeState::Open : NodeState::Solid;
            node.tag = random.Next(8) == 0 ? 3 : 0;
        }
        return nodes;
    }

    bool CanStep(int node, int step, TagSet tags) const {
        const int x = node % Width;
        const int z = node / Width;
        const auto [stepX, stepZ] = GridSteps[step];
        // A diagonal step needs both nodes beside it: from (2, 2) to (3, 3), the nodes (3, 2) and
        // (2, 3) must be usable as well.
        return Contains(graph.nodes()[node].connections, step) && IsUsable(x, z, tags) &&
            IsUsable(x + stepX, z, tags) && IsUsable(x, z + stepZ, tags) &&
            IsUsable(x + stepX, z + stepZ, tags);
    }
};

} // namespace Engine
