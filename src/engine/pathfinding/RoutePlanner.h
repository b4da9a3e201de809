#pragma once

#include "engine/pathfinding/GridSearch.h"
#include "engine/pathfinding/PathRequest.h"
#include "engine/pathfinding/PathfinderSettings.h"

#include <map>
#include <vector>

namespace Engine {

/// Finds the points of the ways that are requested. It uses its memory again for every way.
class RoutePlanner {
public:
    RoutePlanner(const GridGraph& graph, const PathfinderSettings& settings);

    /// The points for somebody who may cross these tags. They hold until the next call.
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
