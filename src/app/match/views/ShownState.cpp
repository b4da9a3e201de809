/*
 * Merges the player's state and the activity of the adrenaline effect into one cell, so a listener
 * needs a single subscription for both.
 */
#include "app/match/views/ShownState.h"

#include "reactive/operators/Merge.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {

std::shared_ptr<ICell<Data::PlayerState>> ShownState(const Data::PlayerObject& player) {
    const auto adrenaline =
        player.playerEffects->GetEffect<Common::Game::Effects::AdrenalineEffect>()->active();
    return Merge(player.state, adrenaline, [](Data::PlayerState state, bool rushes) {
        // Changes of the real state stay hidden during the rush; its latest value appears when the
        // effect ends.
        return rushes ? Data::PlayerState::Adrenaline : state;
    });
}

} // namespace GameCore
