/*
 * Turns path requests into searches by one lazily created requester and hands the points back in
 * simulation coordinates.
 */
#include "simulation/gameplay/movement/BasePathfinder.h"

#include "simulation/match/AStarCarrier.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <utility>

namespace GameCore::Common::Game {

namespace {

constexpr Engine::TagSet groundTag = 1 << 0;
// The tags are bits of a mask: a survivor gets 1 | 8 = 9, a maniac only 1, so paths through gates
// are closed to him.
constexpr Engine::TagSet gateTag = 1 << 3;

} // namespace

BasePath BasePathfinder::ConstructPath(Point from, Point to, PathType type) const {
    switch (type) {
    case PathType::EscapeSimple:
        return {from, to, Engine::Flight{.length = 20000, .aim = 0.9f, .spread = 8000}};
    case PathType::EscapeStrong:
        return {from, to, Engine::Flight{.length = 5000, .aim = 1}};
    default:
        return {from, to};
    }
}

void BasePathfinder::FindPath(PlayerObject& player, const BasePath& path, Callback callback) {
    // The requester keeps the tags of the first player it was made for, so a path finder must not
    // be shared between players.
    if (!requester) requester = GetRequester(player);
    receiver = std::move(callback);
    requester->Start({path.From.ToScene(), path.To.ToScene(), path.flight}, [this](auto points) {
        result.clear();
        for (const Engine::Vector3& point : points) result.push_back(Point::FromScene(point));
        // The receiver is emptied before it runs, so that a callback may ask for another path
        // without its new receiver being overwritten.
        std::exchange(receiver, nullptr)(result);
    });
}

std::shared_ptr<Engine::PathRequester> BasePathfinder::GetRequester(PlayerObject& player) {
    auto seeker = player.level->pathfinding->GetSeeker();
    seeker->traversableTags = player.IsManiac() ? groundTag : groundTag | gateTag;
    return seeker;
}

} // namespace GameCore::Common::Game
