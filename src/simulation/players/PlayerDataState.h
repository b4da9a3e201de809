#pragma once

#include "simulation/match/PlayerData.h"
#include "simulation/replication/GameInstanceState.h"

GAME_INSTANCE_STATE(extern, std::shared_ptr<GameCore::Data::PlayerData>)

namespace GameCore::Data {

/// A player's replicated record. All parts of a player are built for its character, so a received record is
/// refused if its character is unknown, or differs from the one received before.
class PlayerDataState final : public GameInstanceState<std::shared_ptr<PlayerData>> {
public:
    std::shared_ptr<PlayerData> DeserializeValue(std::string_view bytes) const override;
};

} // namespace GameCore::Data
