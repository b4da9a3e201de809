/*
 * Binds what happens when a generator explodes or a gate opens, as listeners kept in the level's
 * `tails`. The map objects must exist before either binder is called. A gate has two separate
 * triggers: its opened flag activates the exit, and its open timer frees the passage on the path
 * graph.
 */
#include "simulation/match/MapRules.h"

#include "reactive/operators/Conditions.h"
#include "simulation/match/AStarCarrier.h"
#include "simulation/objects/Exit.h"
#include "simulation/objects/Gate.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/MinimapNotification.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::MapRules {
namespace {

constexpr float PassableAtOpenTimer = 0.2f;
constexpr std::uint8_t SurvivorsOnlyTag = 3;

void OpenPathThrough(const Gate& gate) {
    gate.level->pathfinding->astar()->graph().OpenPassage(PassageOf(gate), SurvivorsOnlyTag);
}

} // namespace

// Reads the corners from the map's spawn data, so the box doesn't depend on how far the gate has
// swung.
Engine::Bounds PassageOf(const Gate& gate) {
    const Data::SpawnData& box = *gate.spawnPoint;
    return {{box.x1, box.y1, box.z1}, {box.x2, box.y2, box.z2}};
}

void AnnounceExplosions(Level& level) {
    for (const Generator* generator : level.generators()) {
        const auto announce = [&level, generator](bool notify) {
            if (!notify) return;
            level.SendNotification(Data::MinimapNotification::At(
                generator->GetPosition(), Data::MinimapEvent::Explode, "Map_message_explosion"));
        };
        generator->explodeStream.Listen(announce).AddTo(level.tails);
    }
}

void OpenWaysBehindGates(Level& level) {
    for (const Gate* gate : level.gates()) {
        const auto activateExit = [gate](bool opened) {
            // A gate may have no exit; then this does nothing.
            if (opened && gate->exit()) gate->exit()->active = true;
        };
        gate->opened->ListenUpdates(activateExit).AddTo(level.tails);
        // Without bots the path graph is left alone.
        if (!level.BotsOn) continue;
        // The timer counts down, and the way opens slightly before its end: not yet at 0.25 s
        // left, but at 0.2 s.
        const auto passable =
            WhenOnce(gate->openTimer, [](float left) { return left <= PassableAtOpenTimer; });
        passable->Listen([gate] { OpenPathThrough(*gate); }).AddTo(level.tails);
    }
}

} // namespace GameCore::Common::Game::MapRules
