/*
 * Converts a grid graph to bytes and back. Write and Read handle the same fields in the same
 * order, so a change of the format has to be made in both. Read checks the sizes before it
 * reserves memory for nodes, and reports each problem by throwing through Fail. Connections are
 * worked out anew by the constructor of GridGraph.
 */
#include "engine/pathfinding/GraphFile.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <utility>

namespace Engine::GraphFile {

namespace {

// The first letter sits in the lowest byte, which is written first, so the file begins with the
// letters in reading order.
constexpr std::uint32_t Magic = 'G' | 'R' << 8 | 'I' << 16 | 'D' << 24;
constexpr std::uint32_t Version = 1;
// Seven fields of 4 bytes: magic, version, two sides and three floats.
constexpr std::size_t HeaderSize = 28;
// One byte each for state and tag, four for the height. The connections of a node in memory aren't
// counted.
constexpr std::size_t NodeBytes = 6;

[[noreturn]] void Fail(const std::string& reason) { throw std::runtime_error("path graph: " + reason); }

// Takes values off the front of a view, which must outlive it. It doesn't check for the end:
// reading past it is undefined, so Read compares the sizes beforehand.
class Reader {
public:
    explicit Reader(std::string_view source) : bytes(source) {}

    std::size_t left() const { return bytes.size(); }

    std::uint8_t Byte() {
        const auto byte = static_cast<std::uint8_t>(bytes.front());
        bytes.remove_prefix(1);
        return byte;
    }
    std::uint32_t Integer() {
        std::uint32_t integer = 0;
        // Puts the lowest byte first whatever the byte order of the machine: 01 02 00 00 gives
        // 513.
        for (int shift = 0; shift < 32; shift += 8) integer |= std::uint32_t{Byte()} << shift;
        return integer;
    }
    float Float() {
        const float number = std::bit_cast<float>(Integer());
        // NaN has to be stopped here, because each comparison with it is false and it would slip
        // through the range checks in Read.
        if (!std::isfinite(number)) Fail("a size or height is not a number");
        return number;
    }

private:
    std::string_view bytes;
};

class Writer {
public:
    void Byte(std::uint8_t byte) { bytes.push_back(static_cast<char>(byte)); }
    void Integer(std::uint32_t integer) {
        for (int shift = 0; shift < 32; shift += 8) Byte(static_cast<std::uint8_t>(integer >> shift));
    }
    void Float(float number) { Integer(std::bit_cast<std::uint32_t>(number)); }

    std::string bytes;
};

} // namespace

GridGraph Read(std::string_view bytes) {
    Reader reader(bytes);
    // The size is tested first, which covers all the header fields read below.
    if (bytes.size() < HeaderSize || reader.Integer() != Magic) Fail("this is not a graph file");
    if (const std::uint32_t version = reader.Integer(); version != Version)
        Fail("version " + std::to_string(version) + " is unknown");

    // 64 bits leave room for the product of the sides: in 32 bits, 65,536 x 65,536 would come out
    // as 0.
    const std::uint64_t width = reader.Integer();
    const std::uint64_t depth = reader.Integer();
    GridLayout layout;
    layout.nodeSize = reader.Float();
    layout.left = reader.Float();
    layout.bottom = reader.Float();
    // This also refuses zero and negative sizes.
    if (layout.nodeSize < 0.01f || layout.nodeSize > 100) Fail("nodes can't have such a size");
    // Farther out, floats are too coarse to distinguish positions within a node.
    if (std::max(std::abs(layout.left), std::abs(layout.bottom)) > 100'000 * layout.nodeSize)
        Fail("the grid begins too far out");

    // Checked before anything is allocated for the nodes.
    const std::string size = std::to_string(width) + " x " + std::to_string(depth);
    if (width == 0 || depth == 0 || width > GridLayout::MaxSide || depth > GridLayout::MaxSide)
        Fail("a grid can't have " + size + " nodes");
    // Must match exactly, so both missing and surplus bytes are refused: 20 x 10 nodes need 1200
    // bytes. The loop below relies on this, as the reader doesn't look for the end.
    if (reader.left() != width * depth * NodeBytes)
        Fail(std::to_string(reader.left()) + " bytes don't hold the nodes of a grid of " + size);
    layout.width = static_cast<int>(width);
    layout.depth = static_cast<int>(depth);

    std::vector<GridNode> nodes(width * depth);
    for (GridNode& node : nodes) {
        const std::uint8_t state = reader.Byte();
        // Compared before the cast, with Open taken as the highest state: one added after it would
        // be refused.
        if (state > static_cast<std::uint8_t>(NodeState::Open)) Fail("a node is in an unknown state");
        node.state = static_cast<NodeState>(state);
        node.tag = reader.Byte();
        if (node.tag >= TagCount) Fail("a node has an unknown tag");
        node.height = reader.Float();
    }
    return GridGraph(layout, std::move(nodes));
}

// Stores the states of the moment, so an opened gate is saved as open. The short diagonals made by
// OpenPassage are lost, since a graph that is read starts without them.
std::string Write(const GridGraph& graph) {
    const GridLayout& layout = graph.layout();
    Writer writer;
    writer.Integer(Magic);
    writer.Integer(Version);
    writer.Integer(static_cast<std::uint32_t>(layout.width));
    writer.Integer(static_cast<std::uint32_t>(layout.depth));
    writer.Float(layout.nodeSize);
    writer.Float(layout.left);
    writer.Float(layout.bottom);
    for (const GridNode& node : graph.nodes()) {
        writer.Byte(static_cast<std::uint8_t>(node.state));
        writer.Byte(node.tag);
        writer.Float(node.height);
    }
    return writer.bytes;
}

} // namespace Engine::GraphFile
