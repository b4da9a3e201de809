#pragma once

#include "engine/pathfinding/WalkMap.h"

#include <algorithm>
#include <cstdint>
#include <functional>
#include <vector>

namespace Engine {

/// An A* search over the grid. Every search reuses the same memory.
class GridSearch {
public:
    void Begin(const WalkMap& map, int start);

    /// Returns the next node whose shortest path is known, or -1 at the end. `rest` is the heuristic: a lower
    /// bound of the remaining distance from a node.
    template <class Rest>
    int Next(const Rest& rest);

    /// Searches until it reaches `end`, which must lie in the start's area.
    void Reach(int end);

    /// The length of the shortest path to a node that was already returned.
    float length(int node) const { return visits[node].length; }
    /// The nodes of that path, from the start. Valid until the next call.
    const std::vector<int>& WayTo(int node);

private:
    struct Visit {
        std::uint32_t search = 0; // the search that reached the node last
        int from = -1;
        float length = 0;
    };
    struct Candidate {
        float total; // path length so far plus the heuristic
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
        if (best.length > visits[best.node].length) continue; // a shorter path has been found since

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
