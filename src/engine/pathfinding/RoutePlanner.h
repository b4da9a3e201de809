#pragma once

#include "engine/pathfinding/GridSearch.h"
#include "engine/pathfinding/PathRequest.h"
#include "engine/pathfinding/PathfinderSettings.h"

#include <map>
#include <vector>

namespace Engine {

/// Computes the requested paths, reusing its memory.
class RoutePlanner {
public:
    RoutePlanner(const GridGraph& graph, const PathfinderSettings& settings);

    /// Returns the path for an agent that may cross these tags. Valid until the next call.
    const std::vector<Vector3>& Plan(const PathRequest& request, TagSet tags);

    /// The open point nearest to a position; the position itself if nothing is open.
    Vector3 Nearest(Vector3 position);

private:
    const WalkMap& MapFor(TagSet tags);
    /// The place on a node that is nearest to a position.
    Vector3 PlaceOn(int node, Vector3 position) const;

    const GridGraph& graph;
    const PathfinderSettings settings;
    std::map<TagSet, WalkMap> maps;
    GridSearch search;
    std::vector<Vector3> points;
};

} // namespace Engine
