#pragma once

#include "engine/core/math/Vector2.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

/// A drawing of the ground as seen from above, centred on the origin. Each character is a square cell; the
/// first row has the greatest z. White space separates the rows.
class FloorPlan {
public:
    static constexpr float CellSize = 2;
    static constexpr char Outside = '~'; ///< the symbol of every cell beyond the drawing

    struct Place {
        float x = 0, z = 0; ///< of the middle
        float yaw = 0;
        float width = CellSize, depth = CellSize; ///< along its own x and z
    };

    /// Throws a std::runtime_error unless all rows have the same length.
    explicit FloorPlan(std::string_view drawing);

    /// Throws a std::runtime_error if a cell shows neither one of the symbols nor a dot.
    void RefuseOthers(std::string_view symbols) const;

    /// Returns every cell with one of the symbols, turned with its back to a neighbour among `beside`.
    std::vector<Place> Cells(std::string_view symbols, std::string_view beside) const;
    /// Returns the straight lines through the middles of such cells. A line reaches the edge of its last cell
    /// where the next one is among `beside`.
    std::vector<Place> Runs(std::string_view symbols, std::string_view beside) const;
    /// Returns rectangles that together cover all such cells, each cell once.
    std::vector<Place> Areas(std::string_view symbols) const;

private:
    struct Cell {
        int column, row;
        Cell Moved(Cell step, int times = 1) const {
            return {column + step.column * times, row + step.row * times};
        }
    };

    static constexpr Cell East{1, 0}, South{0, 1};

    bool Is(Cell cell, std::string_view symbols) const;
    std::vector<Cell> Find(std::string_view symbols) const;
    /// Counts the cells with one of the symbols in a line, from `first` on.
    int Count(Cell first, Cell step, std::string_view symbols) const;
    /// Returns the place that lies `offset` cells to the east and the south of the cell's middle.
    Place PlaceAt(Cell cell, Vector2 offset = {}) const;
    Place RunFrom(Cell first, Cell step, std::string_view symbols, std::string_view beside) const;
    /// Erases the rectangle that starts at the corner, and returns it.
    Place CutArea(Cell corner, std::string_view symbols);

    std::vector<std::string> rows;
};

} // namespace Engine
