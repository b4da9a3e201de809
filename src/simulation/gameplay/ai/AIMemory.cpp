/*
 * Remembers for a bot where and when it last saw the players. Analyze must come first, since
 * updates and lookups search the records it makes and ignore players without one. Step then drives
 * a clock of its own and sweeps the surroundings from time to time.
 */
#include "simulation/gameplay/ai/AIMemory.h"

#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"
#include "simulation/world/LevelVisibility.h"

#include <algorithm>

namespace GameCore::Common::Game::AI {

namespace {

constexpr float sweepPeriod = 0.6f;
constexpr float sweepDistance = 8;

} // namespace

void AIMemory::Analyze() {
    for (PlayerObject* player : carrier.level->players()) playersStates.push_back({player});
}

void AIMemory::Step(float deltaTime) {
    time += deltaTime;
    updateTime -= deltaTime;
    if (updateTime > 0) return;
    // Restarts at the full period and drops any overshoot: with steps of 0.25 a sweep comes at
    // every third step, 0.75 apart.
    updateTime = sweepPeriod;
    Fill();
}

void AIMemory::UpdateInfo(const GameInstance& target) {
    const auto state = std::ranges::find(playersStates, &target, &AIPlayerState::player);
    if (state == playersStates.end()) return;
    state->lastSeenPosition = target.GetPosition();
    state->lastSeenTime = time;
}

Point AIMemory::GetLastSeenPosition(const PlayerObject& player, float actuality) const {
    const auto state = std::ranges::find(playersStates, &player, &AIPlayerState::player);
    // Records start at time -100, so at time 10 a player not yet seen is 110 old and fails a limit
    // of 5. With no limit, its initial position is returned.
    if (state == playersStates.end() || (actuality > 0 && time - state->lastSeenTime > actuality))
        return Point::Empty;
    return state->lastSeenPosition;
}

void AIMemory::Fill() {
    for (const PlayerObject* player : carrier.level->players()) {
        // The match's own ray caster reports neither range nor invisibility.
        const bool isHidden = player->playerProperties->invisibility()->value();
        if (isHidden || carrier.Distance(*player) > sweepDistance) continue;
        if (LevelVisibility::GetVisibility(carrier, *player, sweepDistance, false) == VisibilityBlock::None)
            UpdateInfo(*player);
    }
}

} // namespace GameCore::Common::Game::AI
