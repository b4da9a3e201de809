#pragma once

#include "config/AbilityData.h"

#include <memory>

namespace GameCore::Common::Game::Abilities {

class BaseAbility;

namespace AbilityFactory {
/// Makes the ability of the class that `data` names. Returns null if no class has that name.
std::shared_ptr<BaseAbility> CreateAbility(const AbilityData& data);
} // namespace AbilityFactory

} // namespace GameCore::Common::Game::Abilities
