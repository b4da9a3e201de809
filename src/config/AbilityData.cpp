/*
 * Derives an ability's text key from its id: 7 gives "Ability_title_7".
 */
#include "config/AbilityData.h"

#include "engine/core/text/Format.h"

namespace GameCore::Common::Game::Abilities {

std::string AbilityData::title() const { return Engine::Format("Ability_title_{0}", id); }

} // namespace GameCore::Common::Game::Abilities
