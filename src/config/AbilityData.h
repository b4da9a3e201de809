#pragma once

#include "config/Role.h"

#include <cstdint>
#include <string>

namespace GameCore::Common::Game::Abilities {

/// An ability that every player of a role has.
struct AbilityData {
    std::int16_t id = 0;
    Data::Role role = Data::Role::Survivor;
    std::string name; ///< the ability's class name

    /// Key of a localised text.
    std::string title() const;
};

} // namespace GameCore::Common::Game::Abilities
