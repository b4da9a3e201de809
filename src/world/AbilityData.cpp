#include "world/AbilityData.h"

#include "engine/Format.h"

namespace GameCore::Common::Game::Abilities {

std::string AbilityData::title() const { return Engine::Format("Ability_title_{0}", id); }

} // namespace GameCore::Common::Game::Abilities
