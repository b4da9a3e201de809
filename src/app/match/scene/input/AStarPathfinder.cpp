/*
 * Ties the shared path building to the scene. Both ends go through a height raycast before the
 * base class builds the path, and the requesters work on the grid of `ScenePaths`, which is read
 * from its files if nothing has asked for it before.
 */
#include "app/match/scene/input/AStarPathfinder.h"

#include "app/match/scene/GeomUtils.h"
#include "app/match/scene/ScenePaths.h"
#include "engine/pathfinding/PathRequester.h"

namespace GameCore {
namespace {

constexpr float StrongFlightLength = 15000;

Tools::Point OnGraph(Tools::Point point) { return Tools::Point::FromScene(GeomUtils::HeightRaycast(point)); }

} // namespace

Common::Game::BasePath
AStarPathfinder::ConstructPath(Tools::Point from, Tools::Point to, Common::Game::PathType type) const {
    Common::Game::BasePath path = BasePathfinder::ConstructPath(OnGraph(from), OnGraph(to), type);
    // Only this type touches `flight`, which the base class must have filled by now.
    if (type == Common::Game::PathType::EscapeStrong) path.flight->length = StrongFlightLength;
    return path;
}

std::shared_ptr<Engine::PathRequester> AStarPathfinder::GetRequester(Data::PlayerObject&) {
    return std::make_shared<Engine::PathRequester>(ScenePaths::Pathfinder());
}

} // namespace GameCore
