#pragma once

#include "reactive/cells/Cell.h"
#include "simulation/fwd.h"

namespace GameCore::Data {

/// Lets a stunned survivor get up by itself while the maniac is away.
class PlayerRecover {
public:
    static constexpr float DistanceToManiacToRecover = 5;

    explicit PlayerRecover(PlayerObject& survivor) : player(survivor) {}

    void Start();
    void Dispose() { connections.Dispose(); }

    Cell<bool> Recovering;
    const ICell<float>& RecoverProgress() const;

private:
    void OnStateChanged(PlayerState state);
    void OnTick(float delta);
    float ProgressIn(float seconds) const;

    PlayerObject& player;
    ConnectionCollector connections;
};

} // namespace GameCore::Data
