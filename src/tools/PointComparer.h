#pragma once

#include "reactive/Comparers.h"
#include "tools/Point.h"

#include <cstddef>
#include <functional>
#include <memory>

namespace GameCore::Tools {

/// Tells cells whether a point has changed. Including this registers it for all of them.
class PointComparer final : public Quillmoss::IComparer<Point> {
public:
    bool Equals(const Point& a, const Point& b) const override { return a == b; }
    std::size_t GetHashCode(const Point& point) const override { return std::hash<Point>()(point); }
};

inline const bool PointComparerIsRegistered =
    (Quillmoss::Comparers::RegisterComparer<Point>(std::make_shared<PointComparer>()), true);

} // namespace GameCore::Tools
