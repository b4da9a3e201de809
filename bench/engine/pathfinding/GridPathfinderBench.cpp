/*
 * Times path requests across a synthetic map of rooms and, as a baseline, a plain A* search over
 * the same kind of map. Each benchmark bakes its own graph before the timed loop, so baking isn't
 * measured. The request benchmarks pair one PathRequester::Start with one GridPathfinder::Update
 * per iteration, while TextbookSearch copies the open cells out of the graph and is called
 * directly, returning only a length.
 */
#include "engine/pathfinding/GraphBaker.h"
#include "engine/pathfinding/GridPathfinder.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <cmath>
#include <functional>
#include <limits>
#include <numbers>
#include <queue>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Engine {
namespace {

/// 70 x 70 units of rooms: seven by seven, with a doorway in each wall and furniture in each room.
GridGraph MapOfRooms() {
    constexpr int rooms = 7;
    constexpr float room = 10;
    GraphBaker baker;
    baker.floors = {{{35, 0, 35}, {70, 0, 70}}};
    // A wall runs along one axis, so its extent on the other is 0 and is raised to a thickness of
    // 0.3. For example, wall(10, 0, 10, 4) gives a block centred at (10, 1, 2) with size (0.3, 2,
    // 4).
    const auto wall = [&](float x1, float z1, float x2, float z2) {
        baker.blocks.push_back(
            {{(x1 + x2) / 2, 1, (z1 + z2) / 2}, {std::max(x2 - x1, 0.3f), 2, std::max(z2 - z1, 0.3f)}});
    };
    for (int i = 0; i < rooms; ++i) {
        for (int j = 0; j < rooms; ++j) {
            const float x = static_cast<float>(i) * room;
            const float z = static_cast<float>(j) * room;
            // The offset is 1 to 7, so the 1.5 wide gap ends at 8.5 at the latest and stays inside
            // the 10 unit wall. Room i = 1, j = 2 gets 13 % 7 + 1 = 7, a gap from 7 to 8.5.
            const float doorway = static_cast<float>((i * 3 + j * 5) % 7) + 1;
            // Each room builds only the walls on its low x and low z sides, so a wall shared by
            // two rooms is added once and the outer edge gets none.
            if (i > 0) {
                wall(x, z, x, z + doorway);
                wall(x, z + doorway + 1.5f, x, z + room);
            }
            if (j > 0) {
                wall(x, z, x + doorway, z);
                wall(x + doorway + 1.5f, z, x + room, z);
            }
            baker.blocks.push_back({{x + 5, 1, z + 5}, {3, 2, 1}, doorway * 25});
        }
    }
    return baker.Bake();
}

const Vector3 start = {1, 0, 1};
const Vector3 target = {69, 0, 69};

void PathAcrossTheMap(benchmark::State& state) {
    GridPathfinder pathfinder(MapOfRooms());
    PathRequester requester(pathfinder);
    std::size_t points = 0;
    for (auto _ : state) {
        requester.Start({start, target}, [&](std::span<const Vector3> way) { points = way.size(); });
        pathfinder.Update();
    }
    state.counters["points"] = static_cast<double>(points);
}
BENCHMARK(PathAcrossTheMap);

void Flight20Units(benchmark::State& state) {
    GridPathfinder pathfinder(MapOfRooms());
    PathRequester requester(pathfinder);
    for (auto _ : state) {
        requester.Start(
            {{33, 0, 33}, {31, 0, 31}, Flight{20000, 0.9f, 8000}}, [](std::span<const Vector3>) {});
        pathfinder.Update();
    }
}
BENCHMARK(Flight20Units);

/// The search alone, as a textbook writes it: the baseline.
class TextbookSearch {
public:
    explicit TextbookSearch(const GridGraph& graph)
        : width(graph.layout().width), depth(graph.layout().depth) {
        for (const GridNode& node : graph.nodes()) open.push_back(node.state == NodeState::Open);
    }

    // Returns the cost in cells, 1 for a straight step and the square root of 2 for a diagonal
    // one, and throws if the queue runs empty before the target is reached. All working arrays are
    // reset first, so calls don't affect each other.
    float Length(int from, int to) {
        using Entry = std::pair<float, int>;
        std::priority_queue<Entry, std::vector<Entry>, std::greater<>> queue;
        lengths.assign(open.size(), std::numeric_limits<float>::infinity());
        parents.assign(open.size(), -1);
        done.assign(open.size(), false);
        lengths[from] = 0;
        queue.push({Rest(from, to), from});
        while (!queue.empty()) {
            const int node = queue.top().second;
            queue.pop();
            // Rest never overestimates, so the length is final once the target leaves the queue;
            // when from equals to, this returns 0 at once.
            if (node == to) return lengths[to];
            // A node is queued again whenever a shorter length is found, because queued entries
            // can't be updated; the outdated ones are dropped here.
            if (done[node]) continue;
            done[node] = true;
            for (int z = -1; z <= 1; ++z) {
                for (int x = -1; x <= 1; ++x) {
                    if ((x == 0 && z == 0) || !CanStep(node % width, node / width, x, z)) continue;
                    const int next = node + z * width + x;
                    const float length =
                        lengths[node] + (x != 0 && z != 0 ? std::numbers::sqrt2_v<float> : 1);
                    if (length >= lengths[next]) continue;
                    lengths[next] = length;
                    parents[next] = node;
                    queue.push({length + Rest(next, to), next});
                }
            }
        }
        throw std::logic_error("no way");
    }

private:
    bool IsOpen(int x, int z) const {
        return x >= 0 && x < width && z >= 0 && z < depth && open[z * width + x];
    }
    // A diagonal step needs both cells beside it open, so paths don't cut corners. For a straight
    // step, one of these checks falls on the current cell.
    bool CanStep(int x, int z, int stepX, int stepZ) const {
        return IsOpen(x + stepX, z + stepZ) && IsOpen(x + stepX, z) && IsOpen(x, z + stepZ);
    }
    // The cost on an empty grid: diagonal steps for the shorter distance, straight ones for what
    // remains. Distances of 5 and 3 give 2 + 3 * 1.414, about 6.24.
    float Rest(int node, int to) const {
        const int x = std::abs(node % width - to % width);
        const int z = std::abs(node / width - to / width);
        return static_cast<float>(std::abs(x - z)) +
            std::numbers::sqrt2_v<float> * static_cast<float>(std::min(x, z));
    }

    int width;
    int depth;
    std::vector<char> open;
    std::vector<float> lengths;
    std::vector<int> parents;
    std::vector<char> done;
};

void TextbookSearchAlone(benchmark::State& state) {
    const GridGraph graph = MapOfRooms();
    TextbookSearch search(graph);
    float length = 0;
    for (auto _ : state) length = search.Length(graph.layout().NodeAt(start), graph.layout().NodeAt(target));
    state.counters["length"] = static_cast<double>(length);
}
BENCHMARK(TextbookSearchAlone);

} // namespace
} // namespace Engine
