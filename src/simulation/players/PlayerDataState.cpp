/*
 * Decodes with the base class first and then checks the result, so a refused record throws instead
 * of being returned.
 */
#include "simulation/players/PlayerDataState.h"

#include "config/Config.h"
#include "engine/core/text/Format.h"

#include <stdexcept>

GAME_INSTANCE_STATE(, std::shared_ptr<GameCore::Data::PlayerData>)

namespace GameCore::Data {

std::shared_ptr<PlayerData> PlayerDataState::DeserializeValue(std::string_view bytes) const {
    auto record = GameInstanceState::DeserializeValue(bytes);
    const std::int32_t id = record->characterId;
    // Before the first record `value()` is null, so only the lookup applies; later records may
    // change other fields.
    if (!Config::Inst().Characters.Find(id) || (value() && value()->characterId != id)) {
        throw std::runtime_error(Engine::Format("The player can't have the character {0}", id));
    }
    return record;
}

} // namespace GameCore::Data
