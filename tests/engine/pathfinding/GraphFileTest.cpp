/*
 * Checks that GraphFile reads a graph from bytes and writes the same bytes back, and that it
 * refuses damaged ones with a telling error. Both tests start from one small valid file of 34
 * bytes, built by hand; the second overwrites single fields of it.
 */
#include "engine/pathfinding/GraphFile.h"

#include "engine/pathfinding/TextMap.h"

#include <gtest/gtest.h>
#include <stdexcept>
#include <string>

namespace Engine {
namespace {

/// A grid of one node in Closed state with tag 3 at height 1, as the format wants it.
const std::string file = std::string("GRID\1\0\0\0", 8) + // version
    std::string("\1\0\0\0\1\0\0\0", 8) +                  // width, depth
    std::string("\0\0\0\x3f\0\0\x80\xbf\0\0\0\x40", 12) + // node size 0.5, from -1 and 2
    std::string("\1\3\0\0\x80\x3f", 6);

TEST(GraphFile, KeepsTheGraph) {
    const GridGraph graph = GraphFile::Read(file);
    EXPECT_EQ(graph.layout().nodeSize, 0.5f);
    EXPECT_EQ(graph.layout().left, -1);
    EXPECT_EQ(graph.layout().bottom, 2);
    EXPECT_EQ(graph.nodes().at(0).height, 1);
    EXPECT_EQ(TextMap::Draw(graph), "\nC\n");
    EXPECT_EQ(GraphFile::Write(graph), file);

    // The file above has just one node, so this drawing adds several rows and the other states.
    const char* const drawing = "\n.#C\nG..\n";
    EXPECT_EQ(TextMap::Draw(GraphFile::Read(GraphFile::Write(TextMap(drawing).graph()))), drawing);
}

TEST(GraphFile, RefusesBadBytes) {
    // Overwrites bytes in a copy and keeps its length, so that only the field at the position is
    // wrong. Zero bytes have to come as a sized string, since a plain literal would end at the
    // first.
    const auto changed = [](std::size_t position, const std::string& bytes) {
        return std::string(file).replace(position, bytes.size(), bytes);
    };
    const std::string infinity("\0\0\x80\x7f", 4);
    // The header takes 28 bytes: "GRID", then version at 4, width at 8, depth at 12, node size at
    // 16, left at 20 and bottom at 24. The node follows with state at 28, tag at 29 and height at
    // 30. Numbers are little-endian, so "\x10" at 9 makes the width 1 + 16 * 256 = 4097, and "\1"
    // there asks for 257 nodes where the 6 bytes of one are left.
    const struct {
        std::string bytes;
        std::string error;
    } cases[] = {
        {"", "not a graph file"},
        {file.substr(0, 27), "not a graph file"},
        {changed(0, "RIFF"), "not a graph file"},
        {changed(4, "\2"), "version 2"},
        {changed(8, std::string(1, '\0')), "0 x 1"},
        {changed(8, "\xff\xff\xff\xff\xff\xff\xff\xff"), "4294967295 x 4294967295"},
        {changed(9, "\x10"), "4097 x 1"},
        {changed(9, "\1"), "6 bytes"},
        {file.substr(0, 33), "5 bytes"},
        {file + "x", "7 bytes"},
        {changed(16, std::string(4, '\0')), "such a size"},
        {changed(16, "\xff\xff\x7f\x7f"), "such a size"},
        {changed(24, "\xff\xff\x7f\x7f"), "too far out"},
        {changed(20, infinity), "not a number"},
        {changed(28, "\3"), "state"},
        {changed(29, "\x20"), "tag"},
        {changed(30, infinity), "not a number"},
    };
    for (const auto& [bytes, error] : cases) {
        try {
            GraphFile::Read(bytes);
            ADD_FAILURE() << "should fail: " << error;
        } catch (const std::runtime_error& thrown) {
            EXPECT_NE(std::string(thrown.what()).find(error), std::string::npos) << thrown.what();
        }
    }
}

} // namespace
} // namespace Engine
