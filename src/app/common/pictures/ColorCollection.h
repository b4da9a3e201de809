#pragma once

#include "config/Role.h"
#include "engine/core/math/Color.h"

#include <span>
#include <string_view>

/// The theme's colours that code chooses between.
namespace GameCore::ColorCollection {

/// The glow of a role's skill icons.
Engine::Color GetLightColor(Data::Role role);

// By level, from 1. Higher levels share the last colour.
Engine::Color GetItemLevelColor(int level);
Engine::Color GetItemLevelRarityTextColor(int level);
Engine::Color GetSkillLevelColor(int level);
/// Looks up one of some names in the theme. An index outside the list gives its first or last colour.
Engine::Color GetValueFromList(std::span<const std::string_view> names, int index);

} // namespace GameCore::ColorCollection
