#pragma once

#include "reactive/cells/Cell.h"
#include "reactive/cells/DerivedCell.h"

#include <cstdint>

namespace GameCore::Data {
class PlayerObject;
}

namespace GameCore::Common::Game::Multiplayer {

/// A player's connection to the match. The local player acts on the match objects directly, so nothing is
/// sent through it.
class PlayerRelay {
public:
    explicit PlayerRelay(Data::PlayerObject& owner);

    /// Notes whose view the player follows; may be null.
    void AddInspectPlayerInput(Data::PlayerObject* inspected) { inspectingPlayer = inspected; }
    /// Shows the emotion on the player at once.
    void AddEmotionInput(std::int32_t emotion);
    void Dispose();

    Cell<std::uint32_t> RTT; ///< the round-trip time in milliseconds
    DerivedCell<bool> badConnection;
    Data::PlayerObject* inspectingPlayer = nullptr;

private:
    Data::PlayerObject* player;
};

} // namespace GameCore::Common::Game::Multiplayer
