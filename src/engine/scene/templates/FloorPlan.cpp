/*
 * Reads a character drawing into rows and turns chosen symbols into places, as single cells,
 * straight lines or rectangles. The three queries start from Find, which lists the matching cells
 * row by row from the top left, and get their positions from PlaceAt. Is also answers for cells
 * beyond the drawing, so neighbours can be tested without checking the edges first.
 */
#include "engine/scene/templates/FloorPlan.h"

#include "engine/core/text/Format.h"

#include <algorithm>
#include <iterator>
#include <sstream>
#include <stdexcept>
#include <utility>

namespace Engine {

FloorPlan::FloorPlan(std::string_view drawing) {
    std::istringstream text{std::string(drawing)};
    for (std::string row; text >> row; rows.push_back(row)) {
        if (!rows.empty() && row.size() != rows.front().size())
            throw std::runtime_error(Format("{0} isn't as long as the first row", row));
    }
}

void FloorPlan::RefuseOthers(std::string_view symbols) const {
    const std::string known = std::string(symbols) + '.';
    for (const std::string& row : rows) {
        if (const std::size_t other = row.find_first_not_of(known); other != row.npos)
            throw std::runtime_error(
                Format("nothing reads the symbol {0} in {1}", row.substr(other, 1), row));
    }
}

std::vector<FloorPlan::Place> FloorPlan::Cells(std::string_view symbols, std::string_view beside) const {
    // Pairs a neighbour's direction with the yaw that turns the back to it. The first match wins,
    // so a cell with such neighbours to the south and the east gets yaw 0; with none it keeps yaw
    // 0 too.
    constexpr std::pair<Cell, float> backs[]{{{0, 1}, 0}, {{1, 0}, 270}, {{0, -1}, 180}, {{-1, 0}, 90}};
    std::vector<Place> places;
    for (const Cell cell : Find(symbols)) {
        const auto back =
            std::ranges::find_if(backs, [&](auto side) { return Is(cell.Moved(side.first), beside); });
        places.push_back(PlaceAt(cell));
        if (back != std::end(backs)) places.back().yaw = back->second;
    }
    return places;
}

std::vector<FloorPlan::Place> FloorPlan::Runs(std::string_view symbols, std::string_view beside) const {
    std::vector<Place> places;
    for (const Cell cell : Find(symbols)) {
        for (const Cell step : {East, South}) {
            // Only the westernmost or northernmost cell starts a line, so each line is found once.
            if (Is(cell.Moved(step, -1), symbols)) continue;
            if (const Place run = RunFrom(cell, step, symbols, beside); run.width > 0) places.push_back(run);
        }
    }
    return places;
}

std::vector<FloorPlan::Place> FloorPlan::Areas(std::string_view symbols) const {
    FloorPlan rest = *this;
    std::vector<Place> places;
    for (const Cell cell : Find(symbols)) {
        if (rest.Is(cell, symbols)) places.push_back(rest.CutArea(cell, symbols));
    }
    return places;
}

bool FloorPlan::Is(Cell cell, std::string_view symbols) const {
    // The row is tested first, so that rows.front() isn't reached when the drawing is empty.
    const bool isInside = cell.row >= 0 && cell.row < std::ssize(rows) && cell.column >= 0 &&
        cell.column < std::ssize(rows.front());
    return symbols.find(isInside ? rows[cell.row][cell.column] : Outside) != symbols.npos;
}

std::vector<FloorPlan::Cell> FloorPlan::Find(std::string_view symbols) const {
    // Also keeps Count finite: it would never stop if the symbol beyond the edges matched.
    if (symbols.find(Outside) != symbols.npos) throw std::runtime_error("the cells outside can't be listed");
    std::vector<Cell> cells;
    for (int row = 0; row < std::ssize(rows); ++row) {
        for (int column = 0; column < std::ssize(rows[row]); ++column)
            if (Is({column, row}, symbols)) cells.push_back({column, row});
    }
    return cells;
}

int FloorPlan::Count(Cell first, Cell step, std::string_view symbols) const {
    int count = 0;
    while (Is(first.Moved(step, count), symbols)) ++count;
    return count;
}

FloorPlan::Place FloorPlan::PlaceAt(Cell cell, Vector2 offset) const {
    // With 5 columns the middle is 2, so column 0 lies at x = (0 - 2) * 2 = -4. The row is
    // subtracted instead, since z falls from the first row to the last.
    const float middleColumn = static_cast<float>(rows.front().size() - 1) / 2;
    const float middleRow = static_cast<float>(rows.size() - 1) / 2;
    return {
        .x = (static_cast<float>(cell.column) + offset.x - middleColumn) * CellSize,
        .z = (middleRow - static_cast<float>(cell.row) - offset.y) * CellSize};
}

FloorPlan::Place
FloorPlan::RunFrom(Cell first, Cell step, std::string_view symbols, std::string_view beside) const {
    const int count = Count(first, step, symbols);
    const float start = Is(first.Moved(step, -1), beside) ? -0.5f : 0;
    // Both ends are in cells from the middle of the first cell. Three cells with a neighbour only
    // past the last give 0 and 3 - 0.5 = 2.5, hence width 5 and middle 1.25. A lone cell without
    // such neighbours gets width 0, and Runs drops it.
    const float end = static_cast<float>(count) - (Is(first.Moved(step, count), beside) ? 0.5f : 1);
    const float middle = (start + end) / 2;
    const bool leadsEast = step.column != 0;

    Place run = PlaceAt(first, leadsEast ? Vector2{middle, 0} : Vector2{0, middle});
    run.yaw = leadsEast ? 0 : 270;
    run.width = (end - start) * CellSize;
    return run;
}

FloorPlan::Place FloorPlan::CutArea(Cell corner, std::string_view symbols) {
    const int columns = Count(corner, East, symbols);
    Vector2 cells{static_cast<float>(columns), 0};
    // The first row fixes the width, and rows below join while they match at least as far from the
    // same column. For "##." above "###" this cuts 2 by 2 cells and leaves the last one to a later
    // rectangle.
    for (Cell first = corner; Count(first, East, symbols) >= columns; first = first.Moved(South), ++cells.y)
        std::fill_n(rows[first.row].begin() + first.column, columns, Outside);

    Place area = PlaceAt(corner, {(cells.x - 1) / 2, (cells.y - 1) / 2});
    area.width = cells.x * CellSize;
    area.depth = cells.y * CellSize;
    return area;
}

} // namespace Engine
