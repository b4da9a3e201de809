#pragma once

#include "reactive/cells/Comparers.h"
#include "tools/geometry/Point.h"

#include <cstddef>

namespace GameCore::Tools {

/// Tells cells whether a point has changed. It registers itself: whoever has such cells needn't include this.
class PointComparer final : public Quillmoss::IComparer<Point> {
public:
    bool Equals(const Point& a, const Point& b) const override { return a == b; }
    std::size_t GetHashCode(const Point& point) const override { return std::hash<Point>()(point); }
};

} // namespace GameCore::Tools
