#pragma once

#include "engine/pathfinding/GridGraph.h"

#include <string>
#include <string_view>

/// The little-endian file of a grid graph:
///
///     "GRID", version 1                           4 bytes each
///     width, depth                                32-bit integers
///     size of a node, smallest x, smallest z      32-bit floats
///     for each node: state, tag, height           byte, byte, 32-bit float
namespace Engine::GraphFile {

/// Throws a std::runtime_error that says what is wrong with the bytes.
GridGraph Read(std::string_view bytes);

/// Serialises the nodes without their connections: Read connects all nodes that aren't solid.
std::string Write(const GridGraph& graph);

} // namespace Engine::GraphFile
