#pragma once

#include "engine/pathfinding/WalkMap.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

namespace Engine {

/// Finds shortest ways by spreading from a start node, always on from the node that promises the shortest
/// way in all. Every search uses the same memory.
class GridSearch {
public:
    void Begin(const WalkMap& map, int start);

    /// The next node whose shortest way is known; -1 when there is none left. `rest` tells of a node how
    /// long the way on from there is at least.
    template <class Rest>
    int Next(const Rest& rest);

    /// Spreads up to the end, which must lie in the area of the start.
    void Reach(int end);

    /// The length of the shortest way to a node that was given out.
    float length(int node) const { return visits[node].length; }
    /// The nodes of that way, the start first. Holds until the next call.
    const std::vector<int>& WayTo(int node);

private:
    struct Visit {
        std::uint32_t search = 0; // the search that reached the node last
        int from = -1;
        float length = 0;
    };
    struct Candidate {
        float total; // of the way so far and the least rest
        float length;
        int node;
        bool operator>(const Candidate& other) const { return total > other.total; }
    };

    const WalkMap* walked = nullptr;
    std::uint32_t search = 0;
    std::vector<Visit> visits;
    std::vector<Candidate> candidates; // a heap with the least total first
    std::vector<int> way;
};

template <class Rest>
int GridSearch::Next(const Rest& rest) {
    while (!candidates.empty()) {
        std::pop_heap(candidates.begin(), candidates.end(), std::greater());
        const Candidate best = candidates.back();
        candidates.pop_back();
        if (best.length > visits[best.node].length) continue; // a shorter way was found since

        const GridStepSet steps = walked->steps(best.node);
        for (int step = 0; step < 8; ++step) {
            if (!Contains(steps, step)) continue;
            const int neighbor = best.node + walked->offset(step);
            const float length = best.length + walked->graph().Cost(best.node, step);
            Visit& visit = visits[neighbor];
            if (visit.search == search && visit.length <= length) continue;
            visit = {search, best.node, length};

            candidates.push_back({length + rest(neighbor), length, neighbor});
            std::push_heap(candidates.begin(), candidates.end(), std::greater());
        }
        return best.node;
    }
    return -1;
}

} // namespace Engine
