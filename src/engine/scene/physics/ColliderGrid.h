#pragma once

#include "engine/core/math/Bounds.h"
#include "engine/core/math/Ray.h"

#include <cstdint>
#include <span>
#include <vector>

namespace Engine {

class BoxShape;

/// Indexes the working boxes by the squares of the ground that they cover. The grid wraps around, so it needs
/// no bounds: boxes that are far apart may share a square, which only costs an exact test.
class ColliderGrid {
public:
    /// A range of squares, both ends included.
    struct Squares {
        int left = 0, right = -1, near = 0, far = -1;
    };
    /// What the grid stores in each box.
    struct Entry {
        std::size_t place = 0;
        Squares squares;
        std::uint64_t revision = 0; ///< of the transform when the box was filed
        std::uint64_t query = 0;    ///< the last query that returned the box
    };
    class RayWalk;

    static ColliderGrid& Shared();

    void Add(BoxShape& box);
    void Remove(BoxShape& box);
    /// Returns the boxes that may overlap the bounds. Valid until the next query.
    std::span<BoxShape* const> Near(const Bounds& bounds);

private:
    static constexpr int Side = 64;
    static constexpr float SquareSize = 3;

    static int SquareOf(float coordinate);
    static Squares SquaresOf(const Bounds& bounds);
    std::vector<BoxShape*>& At(int x, int z) { return squares[(z & (Side - 1)) * Side + (x & (Side - 1))]; }
    void ForEachSquare(const Squares& range, auto action);
    void File(BoxShape& box);
    void Unfile(BoxShape& box);
    /// Also refiles the boxes that have moved, once per frame.
    void BeginQuery();
    /// Appends the square's boxes to `found`, unless this query has already returned them.
    void Gather(const std::vector<BoxShape*>& square);

    std::vector<std::vector<BoxShape*>> squares{Side * Side};
    std::vector<BoxShape*> all;
    std::vector<BoxShape*> found;
    std::uint64_t query = 0;
    std::int64_t refiledInFrame = -1;
    Bounds extent; // contains every box that was filed since the grid was last empty
};

/// Visits the squares that a ray crosses, nearest first.
class ColliderGrid::RayWalk {
public:
    RayWalk(ColliderGrid& walked, const Ray& ray);

    /// Whether the ray reaches another square within the distance.
    bool Reaches(float distance) const { return entered <= distance && entered <= end; }
    /// Returns that square's boxes, without those that the walk has already returned.
    std::span<BoxShape* const> Next();

private:
    struct Axis {
        Axis(float origin, float direction, float start);
        int square, step;
        float border, stride; // distances along the ray: to the next square, and across one
    };

    ColliderGrid& grid;
    float entered = 0, end = 0;
    Axis x{0, 0, 0}, z{0, 0, 0};
};

} // namespace Engine
