#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/objects/ProgressTracker.h"
#include "simulation/players/Scream.h"

namespace GameCore::Data {

/// What happens to a survivor by itself on the authoritative side: it screams, heals, dies in a cage and
/// leaves footsteps.
class SurvivorRules {
public:
    static constexpr float MinWalkedDistanceToSpawnStep = 1;

    explicit SurvivorRules(PlayerObject& player);

    void Update(float delta);

private:
    void GatherScreams(float delta);
    void CheckPlayerFear();
    void CheckPlayerPain();
    void TryScream(ScreamType type);
    void Heal(float delta);
    void Die(float delta);
    void OnMove(Point from, Point to);
    bool LeavesSteps() const;

    PlayerObject& survivor;
    ProgressTracker fearProgressTracker;
    ProgressTracker painProgressTracker;
    float walkedSinceLastStep = 0;
    ConnectionCollector connections;
};

} // namespace GameCore::Data
