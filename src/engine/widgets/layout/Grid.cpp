/*
 * Arranges the active children in equal cells. `Reposition` counts columns and rows, reports the
 * size they need as the widget's content size, then moves the children into place from the top
 * left.
 */
#include "engine/widgets/layout/Grid.h"

#include "engine/core/math/Numbers.h"
#include "engine/scene/templates/Describe.h"

namespace Engine {

// clang-format off
const FieldTable Grid::fields = Describe<Grid>("Grid")
    .Requires(Widget::fields)
    .Field("cellsPerLine", &Grid::cellsPerLine)
    .Field("cellSize", &Grid::cellSize)
    .Field("gap", &Grid::gap)
    .Field("padding", &Grid::padding)
    .Field("order", &Grid::order, {{"byChild", GridOrder::ByChild}, {"byName", GridOrder::ByName}});
// clang-format on

void Grid::Reposition() {
    auto cells = object()->children();
    std::erase_if(cells, [](const auto& cell) { return !cell->active(); });
    if (order == GridOrder::ByName) {
        // Stable, so children of the same name keep their order.
        std::ranges::stable_sort(cells, [](const auto& a, const auto& b) { return a->name() < b->name(); });
    }

    const int count = static_cast<int>(cells.size());
    const int columns = Columns(count);
    const Vector2 step = cellSize + gap;
    // Rows are rounded up: 7 cells in 3 columns take (7 + 2) / 3 = 3.
    const Vector2 used{
        static_cast<float>(std::min(columns, count)), static_cast<float>((count + columns - 1) / columns)};
    widget().contentSize(count == 0 ? Vector2{} : Vector2::Scale(used, step) - gap + padding.total());

    const Rect inner = padding.Inside(widget().rect());
    const Vector2 first{inner.left + cellSize.x / 2, inner.top - cellSize.y / 2};
    for (int i = 0; i < count; ++i) {
        MoveTo(
            cells[i]->transform(),
            first +
                Vector2::Scale({static_cast<float>(i % columns), -static_cast<float>(i / columns)}, step));
    }
}

int Grid::Columns(int cells) const {
    if (cellsPerLine > 0) return cellsPerLine;
    const float width = widget().givenSize().x;
    // The last column has no gap after it, so one is added to the width: (350 - 20 + 10) / 110
    // gives 3. At least 1, since `Reposition` divides by it.
    return std::max(
        1, width > 0 ? Truncate((width - padding.total().x + gap.x) / (cellSize.x + gap.x)) : cells);
}

} // namespace Engine
