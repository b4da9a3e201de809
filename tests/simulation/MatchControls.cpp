/*
 * Forces a running match into a wanted situation by writing player, hit and generator state
 * directly. Most helpers then run the match so that the rest of the simulation can react.
 */
#include "simulation/MatchControls.h"

#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/objects/Generator.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Testing {

Data::PlayerObject& MatchControls::maniac() const { return *level().maniac(); }

void MatchControls::Place(Data::PlayerObject& player, Tools::Point position) {
    player.playerMovement->Teleport(position);
    player.position.value(position);
    Run(Common::Game::Level::MainGraphUpdatePeriod + 2 * TickSeconds);
}

void MatchControls::Hit(Data::PlayerObject& survivor, bool instant) {
    maniac().hitStream.Send({.target = &survivor, .instant = instant, .damage = true});
    Run(TickSeconds);
}

void MatchControls::LockUp(Data::PlayerObject& survivor) {
    // The stun's tick has passed before the progress is set, and none follows it here.
    Stun(survivor);
    survivor.teleportProgress.value(1);
}

void MatchControls::PowerOn() {
    // Repairs from index 0 upwards, with a single tick after the last one.
    for (int i = 0; i < Common::Game::Level::generatorsNeeded; ++i) level().generators().at(i)->ForceRepair();
    Run(TickSeconds);
}

} // namespace GameCore::Testing
