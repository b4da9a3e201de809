#include "engine/pathfinding/StraightWalk.h"

#include <cmath>
#include <cstddef>
#include <limits>

namespace Engine::StraightWalk {

namespace {

/// Where a line crosses the borders between the columns of nodes, or between the rows.
struct Crossings {
    Crossings(float start, float end)
        : from(start), length(end - start), cell(static_cast<int>(start)), lastCell(static_cast<int>(end)) {}

    bool finished() const { return cell == lastCell; }
    int direction() const { return lastCell > cell ? 1 : -1; }
    /// How far along the line the next border lies, from 0 to 1.
    float next() const {
        if (finished()) return std::numeric_limits<float>::infinity();
        return (static_cast<float>(lastCell > cell ? cell + 1 : cell) - from) / length;
    }

    float from;
    float length;
    int cell;
    int lastCell;
};

int StepTowards(int x, int z) {
    int step = 0;
    while (GridSteps[step].x != x || GridSteps[step].z != z) ++step;
    return step;
}

} // namespace

bool IsFree(const WalkMap& map, Vector3 from, Vector3 to) {
    const GridLayout& layout = map.graph().layout();
    const GridPoint start = layout.ToGrid(from);
    const GridPoint end = layout.ToGrid(to);
    Crossings x(start.x, end.x);
    Crossings z(start.z, end.z);

    while (!x.finished() || !z.finished()) {
        // A line through the corner of four nodes is a diagonal step, which needs all four.
        constexpr float corner = 1e-5f;
        const float ahead = x.next() - z.next();
        const int stepX = ahead < corner ? x.direction() : 0;
        const int stepZ = ahead > -corner ? z.direction() : 0;
        if (!Contains(map.steps(z.cell * layout.width + x.cell), StepTowards(stepX, stepZ))) return false;
        x.cell += stepX;
        z.cell += stepZ;
    }
    return true;
}

void Straighten(const WalkMap& map, std::vector<Vector3>& way) {
    if (way.size() < 3) return;
    std::size_t kept = 0;
    for (std::size_t next = 1; next + 1 < way.size(); ++next)
        if (!IsFree(map, way[kept], way[next + 1])) way[++kept] = way[next];
    way[++kept] = way.back();
    way.resize(kept + 1);
}

} // namespace Engine::StraightWalk
