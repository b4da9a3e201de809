/*
 * Turns a role or a level into the name of a colour, and looks that name up in the theme. Levels
 * count from 1 and the lists from 0, so the level functions subtract 1 and leave the limits to
 * GetValueFromList.
 */
#include "app/common/pictures/ColorCollection.h"

#include "engine/scene/templates/Theme.h"

#include <algorithm>

namespace GameCore::ColorCollection {
namespace {

// Level 2 is index 1, "tool". Level 0 falls back to "slate", and level 5 to "premium".
constexpr std::string_view colorsItemsLevel[] = {"slate", "tool", "premium"};
constexpr std::string_view colorsItemsLevelRarityText[] = {"mist", "tool", "premium"};
constexpr std::string_view colorsSkillsLevel[] = {"bone", "experience", "gold"};

} // namespace

Engine::Color GetLightColor(Data::Role role) {
    return Engine::Theme::ColorNamed(role == Data::Role::Maniac ? "maniac" : "survivor").value();
}

Engine::Color GetItemLevelColor(int level) { return GetValueFromList(colorsItemsLevel, level - 1); }

Engine::Color GetItemLevelRarityTextColor(int level) {
    return GetValueFromList(colorsItemsLevelRarityText, level - 1);
}

Engine::Color GetSkillLevelColor(int level) { return GetValueFromList(colorsSkillsLevel, level - 1); }

Engine::Color GetValueFromList(std::span<const std::string_view> names, int index) {
    // The list must not be empty: `last` would be -1, and std::clamp needs a lower limit that
    // isn't above the upper one.
    const int last = static_cast<int>(names.size()) - 1;
    return Engine::Theme::ColorNamed(names[static_cast<std::size_t>(std::clamp(index, 0, last))]).value();
}

} // namespace GameCore::ColorCollection
