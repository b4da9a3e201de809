#pragma once

#include "config/Role.h"
#include "engine/core/math/Color.h"

/// The theme's colours that code chooses between.
namespace GameCore::ColorCollection {

/// The glow of a role's skill icons.
Engine::Color GetLightColor(Data::Role role);

} // namespace GameCore::ColorCollection
