#pragma once

#include "engine/pathfinding/GridGraph.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// A map drawn as text, a character for each node of size 1. The first line has the smallest z.
///
///     #  solid               C  a closed gate
///     X  a place in there    G  an open one
///
/// Everything else is open floor, or marks a place on it.
class TextMap {
public:
    explicit TextMap(std::string_view drawing) : text(drawing.substr(drawing.starts_with('\n') ? 1 : 0)) {
        width = text.find('\n');
    }

    GridGraph graph() const {
        std::vector<GridNode> nodes;
        for (const char place : text) {
            if (place == '\n') continue;
            const bool solid = place == '#' || place == 'X';
            const bool gate = place == 'C' || place == 'G';
            const NodeState state = solid ? NodeState::Solid
                : place == 'C'            ? NodeState::Closed
                                          : NodeState::Open;
            nodes.push_back({0, state, static_cast<std::uint8_t>(gate ? 3 : 0)});
        }
        const auto depth = static_cast<int>(nodes.size() / width);
        return GridGraph({static_cast<int>(width), depth, 1, 0, 0}, nodes);
    }

    bool Has(char place) const { return text.find(place) != std::string::npos; }
    /// The middle of the node that a character marks.
    Vector3 At(char place) const {
        const std::size_t found = text.find(place);
        const auto x = static_cast<float>(found % (width + 1));
        const auto z = static_cast<float>(found / (width + 1));
        return {x + 0.5f, 0, z + 0.5f};
    }

    /// Draws a graph in the same way.
    static std::string Draw(const GridGraph& graph) {
        std::string drawing = "\n";
        for (int node = 0; node < graph.layout().nodeCount(); ++node) {
            const GridNode& drawn = graph.nodes()[node];
            drawing += drawn.state == NodeState::Solid ? '#'
                : drawn.state == NodeState::Closed     ? 'C'
                : drawn.tag == 3                       ? 'G'
                                                       : '.';
            if ((node + 1) % graph.layout().width == 0) drawing += '\n';
        }
        return drawing;
    }

private:
    std::string text;
    std::size_t width;
};

} // namespace Engine
