#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <string>
#include <string_view>
#include <vector>

namespace GameCore::Testing {

/// A map drawn as text. Each character is a square of 2 by 2 map units: the one in column c of line r has
/// its middle at the point (2c + 1, 2r + 1).
///
///     #  wall      G  generator    S  a survivor's spawn point    =  gate
///     D  door      C  cage         M  the maniac's spawn point    E  exit
///
/// Generators, cages and gates have their anchor 1.2 units below their middle.
class Arena {
public:
    static constexpr std::string_view Standard = R"(
##########################
############.E.###########
############...###########
############...###########
#############=############
#..G...............G.....#
#........................#
#.S.S.................C..#
#.S.S......G.............#
#........................#
#..C..........######D#####
#.............#..........#
####D#####....#...G......#
#........#....#..........#
#..G.....#.G..D.......M..#
#........#....#..........#
#..C...G.D....#..C.......#
#........#....#..........#
#........#....#..........#
##########################
)";

    explicit Arena(std::string_view drawing = Standard)
        : text(drawing.substr(drawing.find_first_not_of('\n'))) {}

    Data::LevelData MakeLevelData() const;
    /// Returns the content of the map's graph file.
    std::string BakeGraph() const;

private:
    struct Square {
        char symbol;
        Tools::Point middle;
        bool hasWallOnLeft;
    };
    std::vector<Square> Squares() const;
    Tools::Point Size() const;

    std::string_view text;
};

} // namespace GameCore::Testing
