#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

namespace GameCore::Common::Game::Abilities {

/// Brings a bot, or the copy of a remote player, to a halt after it has triggered a standing ability, and
/// turns it to the target. With `remoteWalking` it first gets some time to come closer.
class RemoteWalk {
public:
    static constexpr float REMOTE_WALKING_TO_TARGET_TIME = 3;
    static constexpr float REMOTE_WALKING_TO_TARGET_RANGE_MOD = 0.75f;

    explicit RemoteWalk(PlayerObject& walker) : player(walker) {}

    void Start();
    void Stop() { ticking.Dispose(); }

private:
    void Tick(float deltaTime);
    bool MayWalkOn() const;
    void Halt();

    PlayerObject& player;
    float timeLeft = 0;
    ConnectionCollector ticking;
};

} // namespace GameCore::Common::Game::Abilities
