#pragma once

#include "engine/widgets/layout/Layout.h"

#include <vector>

namespace Engine {

/// `Start` is left or top.
enum class Alignment { Start, Center, End, Stretch };

/// Lines up the widgets of the active children. A child that is anchored along the line stays out of it, as
/// a badge or a background does. Labels shrink where the width is too small for them.
class Stack : public Layout {
public:
    static const FieldTable fields;

    void Reposition() override;

    float gap = 0;
    Padding padding;
    Alignment justify = Alignment::Start; ///< of the line as a whole; `Stretch` widens the gaps
    Alignment align = Alignment::Center;  ///< of each child, across the line

protected:
    explicit Stack(bool horizontal) : isHorizontal(horizontal) {}

private:
    using Items = std::vector<Widget*>;

    float Along(Vector2 v) const { return isHorizontal ? v.x : v.y; }
    float Across(Vector2 v) const { return isHorizontal ? v.y : v.x; }
    Vector2 Oriented(float along, float across) const;

    Items FindItems() const;
    Vector2 NaturalSize(const Items& items) const;
    void Squeeze(const Items& items, float excess, float innerWidth) const;
    void Expand(const Items& items, float spare, float thickness) const;
    void Place(const Items& items, const Rect& inner) const;

    bool isHorizontal;
};

/// From left to right.
class Row final : public Stack {
public:
    static const FieldTable fields;
    Row() : Stack(true) {}
};

/// From top to bottom.
class Column final : public Stack {
public:
    static const FieldTable fields;
    Column() : Stack(false) {}
};

} // namespace Engine
