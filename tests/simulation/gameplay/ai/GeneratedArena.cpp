/*
 * Draws an arena as text, one character per square and one line per row. GenerateArena starts from
 * a walled yard with the gates at the top, stamps a grid of three by three plots onto it, and
 * finally turns the marks in the plots into generators and cages. Draw overwrites characters in
 * place, so the length of the text and its line breaks stay as DrawEmptyYard made them.
 */
#include "simulation/gameplay/ai/GeneratedArena.h"

#include "engine/core/Random.h"

#include <algorithm>
#include <array>
#include <span>
#include <string_view>

namespace GameCore::Testing {

namespace {

using Plot = std::array<std::string_view, 7>;

// Each character stands for 2 by 2 units, which makes 70 units a side.
constexpr int arenaSide = 35; // characters
constexpr int plotsPerSide = 3;

// clang-format off
constexpr std::array<std::string_view, 5> gateYards{
    "###################################",
    "#####.E.#################.E.#######",
    "#####...#################...#######",
    "#####...#################...#######",
    "######=###################=########",
};

/// `g` and `c` mark where a generator and a cage may stand.
constexpr std::array<Plot, 4> plotDesigns{{
    {"####D####",
     "#.......#",
     "#..g....#",
     "#.......D",
     "#.....c.#",
     "#.......#",
     "###D#####"},
    {"#####....",
     "#...#..c.",
     "#.g.D....",
     "#...#....",
     "#...#..#.",
     "##D##..#.",
     ".......#."},
    {"###...###",
     "#.......#",
     "....g....",
     ".........",
     ".c...##..",
     "......#..",
     "..##....."},
    {".#.....c.",
     ".#.......",
     ".####D###",
     "....#....",
     "....#..g.",
     ".##......",
     "........."},
}};

constexpr Plot survivorsPlot{"..#...#..", ".........", "...S.S...", "...S.S...", ".........", ".##...##.", "........."};
constexpr Plot maniacPlot   {".........", ".##...##.", ".#.....#.", "....M....", ".#.....#.", ".##...##.", "........."};
// clang-format on

void Draw(std::string& drawing, std::span<const std::string_view> lines, int column, int row) {
    // A line takes 36 characters with its line break, so column 13 of row 7 is at 7 * 36 + 13 =
    // 265. The stamped text must end before the line break, or it would join two rows.
    for (const std::string_view line : lines)
        drawing.replace(static_cast<std::size_t>(row++ * (arenaSide + 1) + column), line.size(), line);
}

std::string DrawEmptyYard() {
    const std::string wall = std::string(arenaSide, '#') + '\n';
    std::string drawing = wall;
    // Adds 33 rows, which with the two walls make 35.
    for (int row = 2; row < arenaSide; ++row) drawing += '#' + std::string(arenaSide - 2, '.') + "#\n";
    drawing += wall;
    Draw(drawing, gateYards, 0, 0);
    return drawing;
}

} // namespace

std::string GenerateArena(std::uint64_t seed) {
    constexpr int plots = plotsPerSide * plotsPerSide;
    constexpr int cages = 5;
    Engine::Random random(seed);
    const int survivors = random.Next(plots);
    // Adding 4 modulo 9 can't give the same plot, nor one directly beside, above or below it: 0
    // leads to 4, and 7 to 2.
    const int maniac = (survivors + 4) % plots;

    std::string drawing = DrawEmptyYard();
    for (int i = 0; i < plots; ++i) {
        const Plot& design = plotDesigns[static_cast<std::size_t>(random.Next(plotDesigns.size()))];
        const Plot& plot = i == survivors ? survivorsPlot : i == maniac ? maniacPlot : design;
        // Plots are 9 by 7, which leaves two free squares between neighbours. Plot 5 begins at
        // column 2 + 2 * 11 = 24 and row 7 + 1 * 9 = 16.
        Draw(drawing, plot, 2 + i % plotsPerSide * 11, 7 + i / plotsPerSide * 9);
    }
    std::ranges::replace(drawing, 'g', 'G');
    // Each design has one `c`, so the seven ordinary plots offer enough for find to succeed five
    // times. It takes them from the top down; the two left over become floor.
    for (int i = 0; i < cages; ++i) drawing[drawing.find('c')] = 'C';
    std::ranges::replace(drawing, 'c', '.');
    return drawing;
}

} // namespace GameCore::Testing
