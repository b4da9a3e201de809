#pragma once

#include "engine/widgets/layout/Layout.h"

namespace Engine {

enum class GridOrder { ByChild, ByName };

/// Centres each active child in a cell, line by line from the top left of the widget.
class Grid final : public Layout {
public:
    static const FieldTable fields;

    void Reposition() override;

    int cellsPerLine = 0; ///< 0 is as many as fit the width that is set, or all if there is none
    Vector2 cellSize{100, 100};
    Vector2 gap;
    Padding padding;
    GridOrder order = GridOrder::ByChild;

private:
    int Columns(int cells) const;
};

} // namespace Engine
