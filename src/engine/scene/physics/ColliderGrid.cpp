/*
 * Finds the boxes near a volume or along a ray by filing each box under the ground squares that
 * its bounds cover. Near and RayWalk both start with BeginQuery, which numbers the query and
 * refiles moved boxes, and then collect through Gather. They share `found` and the query number,
 * so a result or an unfinished walk is only good until the next query begins.
 */
#include "engine/scene/physics/ColliderGrid.h"

#include "engine/core/math/Numbers.h"
#include "engine/scene/Stage.h"
#include "engine/scene/physics/BoxShape.h"

#include <limits>

namespace Engine {

ColliderGrid& ColliderGrid::Shared() {
    static ColliderGrid grid;
    return grid;
}

void ColliderGrid::Add(BoxShape& box) {
    if (all.empty()) extent = box.bounds();
    box.entry.place = all.size();
    all.push_back(&box);
    File(box);
}

void ColliderGrid::Remove(BoxShape& box) {
    Unfile(box);
    // The last box moves into the freed place, so its stored index has to change too. If the box
    // is itself the last, nothing changes.
    all.back()->entry.place = box.entry.place;
    all[box.entry.place] = all.back();
    all.pop_back();
    if (all.empty()) refiledInFrame = -1; // the next stage counts its frames anew
}

std::span<BoxShape* const> ColliderGrid::Near(const Bounds& bounds) {
    BeginQuery();
    ForEachSquare(SquaresOf(bounds), [this](const auto& square) { Gather(square); });
    return found;
}

int ColliderGrid::SquareOf(float coordinate) {
    // Rounds down, so that -0.5 falls in square -1 and not in 0. The clamp keeps the result within
    // int.
    return Truncate(std::floor(std::clamp(coordinate, -1e6f, 1e6f) / SquareSize));
}

ColliderGrid::Squares ColliderGrid::SquaresOf(const Bounds& bounds) {
    const int left = SquareOf(bounds.min().x), near = SquareOf(bounds.min().z);
    // Stops at 64 squares a side, because a wider range would wrap onto the same lists and file
    // the box in them twice.
    return {
        left,
        std::min(SquareOf(bounds.max().x), left + Side - 1),
        near,
        std::min(SquareOf(bounds.max().z), near + Side - 1)};
}

void ColliderGrid::ForEachSquare(const Squares& range, auto action) {
    for (int z = range.near; z <= range.far; ++z) {
        for (int x = range.left; x <= range.right; ++x) action(At(x, z));
    }
}

void ColliderGrid::File(BoxShape& box) {
    const Bounds bounds = box.bounds().Expanded(0.01f); // against rounding at the squares' borders
    extent =
        Bounds::Between(Vector3::Min(extent.min(), bounds.min()), Vector3::Max(extent.max(), bounds.max()));
    box.entry.squares = SquaresOf(bounds);
    box.entry.revision = box.transform().revision();
    ForEachSquare(box.entry.squares, [&](auto& square) { square.push_back(&box); });
}

void ColliderGrid::Unfile(BoxShape& box) {
    // Goes by the squares stored at filing, as the box may have moved since.
    ForEachSquare(box.entry.squares, [&](auto& square) { std::erase(square, &box); });
}

void ColliderGrid::BeginQuery() {
    ++query;
    found.clear();
    const std::int64_t frame = Stage::Current().clock().frame();
    // Only a frame's first query looks for moved boxes. One that moves after it keeps its old
    // squares until a later frame's query.
    if (all.empty() || std::exchange(refiledInFrame, frame) == frame) return;
    for (BoxShape* const box : all) {
        if (box->entry.revision == box->transform().revision()) continue;
        Unfile(*box);
        File(*box);
    }
}

void ColliderGrid::Gather(const std::vector<BoxShape*>& square) {
    for (BoxShape* const box : square) {
        if (std::exchange(box->entry.query, query) != query) found.push_back(box);
    }
}

ColliderGrid::RayWalk::RayWalk(ColliderGrid& walked, const Ray& ray) : grid(walked) {
    grid.BeginQuery();
    // Clipped to the sphere around all boxes, since rays may be unlimited and start far away.
    const float middle = Vector3::Dot(grid.extent.center - ray.origin, ray.direction);
    const float radius = grid.extent.size.Length() / 2;
    entered = std::max(middle - radius, 0.f);
    // With no boxes, -1 makes Reaches fail at once, as `entered` is at least 0.
    end = grid.all.empty() ? -1 : middle + radius;
    x = {ray.origin.x, ray.direction.x, entered};
    z = {ray.origin.z, ray.direction.z, entered};
}

ColliderGrid::RayWalk::Axis::Axis(float origin, float direction, float start)
    : square(SquareOf(origin + direction * start)), step(direction > 0 ? 1 : -1),
      border(std::numeric_limits<float>::infinity()), stride(0) {
    // The infinite border keeps the walk from crossing this axis. A vertical ray thus visits one
    // square and ends.
    if (std::abs(direction) < 1e-8f) return;
    // From origin 4 with direction 0.5, the ray starts in square 1, meets the border at 6 after a
    // distance of 4, and then another one every 6.
    border = (static_cast<float>(square + (direction > 0)) * SquareSize - origin) / direction;
    stride = SquareSize / std::abs(direction);
}

std::span<BoxShape* const> ColliderGrid::RayWalk::Next() {
    grid.found.clear();
    grid.Gather(grid.At(x.square, z.square));
    Axis& crossed = x.border < z.border ? x : z;
    entered = crossed.border;
    crossed.square += crossed.step;
    crossed.border += crossed.stride;
    return grid.found;
}

} // namespace Engine
