#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <vector>

namespace GameCore::Common::Game::AI {

/// Where and when a bot has last seen each player.
class AIMemory {
public:
    explicit AIMemory(PlayerObject& bot) : carrier(bot) {}

    /// Makes a record for each player of the level.
    void Analyze();
    /// Advances the memory's time, and looks around when that is due.
    void Step(float deltaTime);
    /// Records a player as seen where it is now. Ignores other objects.
    void UpdateInfo(const GameInstance& target);

    /// Returns the empty point if the player was last seen more than `actuality` seconds ago; 0 is no limit.
    Point GetLastSeenPosition(const PlayerObject& player, float actuality) const;

private:
    struct AIPlayerState {
        PlayerObject* player;
        Point lastSeenPosition = {};
        float lastSeenTime = -100;
    };

    void Fill();

    PlayerObject& carrier;
    std::vector<AIPlayerState> playersStates;
    float time = 0;
    float updateTime = 0; // seconds to the next look around
};

} // namespace GameCore::Common::Game::AI
