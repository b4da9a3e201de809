/*
 * Turns a request into a list of scene points. Plan picks the walk map for the agent's tags, finds
 * the start node and the end node, runs the search, converts the node path to points and
 * straightens it. The maps, the search and the point list are kept between calls, so a returned
 * path is overwritten by the next one.
 */
#include "engine/pathfinding/RoutePlanner.h"

#include "engine/pathfinding/FlightSearch.h"
#include "engine/pathfinding/StraightWalk.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

bool IsFinite(Vector3 position) { return std::isfinite(position.x) && std::isfinite(position.z); }

/// Returns the node where the path to the target ends.
int EndNode(const WalkMap& map, int start, Vector3 from, Vector3 target) {
    const int area = map.area(start);
    const int node = map.graph().layout().NodeAt(target);
    if (node >= 0 && map.area(node) == area) return node;
    // Nudged towards the start, so that a tie goes to the node on the start's side.
    const Vector3 back = from - target;
    // The nudge is at most 0.001 long. Dividing by at least 1 also avoids a division by zero where
    // start and target coincide.
    return map.Nearest(target + back * (0.001f / std::max(back.Length(), 1.0f)), area);
}

} // namespace

RoutePlanner::RoutePlanner(const GridGraph& walked, const PathfinderSettings& wanted)
    : graph(walked), settings(wanted) {}

const std::vector<Vector3>& RoutePlanner::Plan(const PathRequest& request, TagSet tags) {
    points.clear();
    if (!IsFinite(request.start) || !IsFinite(request.target)) return points;
    const WalkMap& map = MapFor(tags);
    const int start = map.Nearest(request.start);
    if (start < 0) return points;

    int end;
    if (request.flight) {
        end = FlightSearch::FindEnd(search, map, start, request.target, *request.flight, settings);
    } else {
        end = EndNode(map, start, request.start, request.target);
        search.Begin(map, start);
        search.Reach(end);
    }

    const GridLayout& layout = graph.layout();
    for (const int node : search.WayTo(end))
        points.push_back(layout.ToScene(layout.Center(node), graph.nodes()[node].height));

    // The requested end points replace the centres of their nodes. A single node serves both ends.
    if (start == end) points.push_back(points.front());
    const bool startsOnNode = layout.NodeAt(request.start) == start;
    points.front() = startsOnNode ? request.start : PlaceOn(start, request.start);
    // Otherwise the path ends at the centre of the end node, as it also does for a flight, whose
    // target is what the agent moves away from.
    if (!request.flight && layout.NodeAt(request.target) == end) points.back() = request.target;
    StraightWalk::Straighten(map, points);
    // Added only after straightening, which needs points on usable nodes. The first stretch
    // therefore leads from the requested start to the nearest usable place.
    if (!startsOnNode) points.insert(points.begin(), request.start);
    return points;
}

Vector3 RoutePlanner::Nearest(Vector3 position) {
    // Considers open nodes of every tag, so the result may lie where an agent with fewer tags
    // can't go.
    const int node = MapFor(AllTags).Nearest(position);
    return node < 0 ? position : PlaceOn(node, position);
}

Vector3 RoutePlanner::PlaceOn(int node, Vector3 position) const {
    const GridLayout& layout = graph.layout();
    const float height = graph.nodes()[node].height;
    if (layout.NodeAt(position) == node) return {position.x, height, position.z};
    return layout.ToScene(layout.Clamp(layout.ToGrid(position), node), height);
}

const WalkMap& RoutePlanner::MapFor(TagSet tags) {
    // Builds a map on the first use of a tag set and keeps it. Refresh then costs next to nothing
    // unless the graph has changed.
    WalkMap& map = maps.try_emplace(tags, graph, tags).first->second;
    map.Refresh();
    return map;
}

} // namespace Engine
