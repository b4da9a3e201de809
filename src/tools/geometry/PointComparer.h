#pragma once

#include "reactive/cells/Comparers.h"
#include "tools/geometry/Point.h"

#include <cstddef>

namespace GameCore::Tools {

/// Compares points for cells. It registers itself, so users of such cells needn't include this.
class PointComparer final : public Quillmoss::IComparer<Point> {
public:
    bool Equals(const Point& a, const Point& b) const override { return a == b; }
    std::size_t GetHashCode(const Point& point) const override { return std::hash<Point>()(point); }
};

} // namespace GameCore::Tools
