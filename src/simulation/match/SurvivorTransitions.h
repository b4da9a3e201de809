#pragma once

#include "reactive/ConnectionCollector.h"
#include "simulation/fwd.h"

namespace GameCore::Common::Game {

/// The rules that move one survivor between its conditions, by starting and cancelling its effects.
class SurvivorTransitions {
public:
    explicit SurvivorTransitions(PlayerObject& survivor);

    /// Lets the survivor's fear follow the maniac's distance. Needs the level's distances.
    void BindFear();

private:
    void ListenToCondition();
    void ListenToProgress();
    void ListenToTeam();
    void WhenComplete(const ICell<float>& progress, Action action);

    void OnStateChanged(PlayerState before, PlayerState now);
    void OnWounded(PlayerState before);
    void OnStunned();
    void OnLocked();

    PlayerObject& player;
    Effects::PlayerEffects& effects;
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game
