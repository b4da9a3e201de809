/*
 * Turns a skill's value into display text. A list of setups, filled through the field table with
 * presentations given by name, takes precedence over the rule for the skill's type.
 */
#include "app/menus/upgrades/UISkillsConfig.h"

#include "engine/scene/templates/Describe.h"

#include <algorithm>

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISkillsConfig::fields = Engine::Describe<UISkillsConfig>("UISkillsConfig")
    .Records("SkillSetups", &UISkillsConfig::SkillSetups, Engine::Describe<UISkillSetup>()
        .Field("Id", &UISkillSetup::Id)
        .Field("ValuePresentation", &UISkillSetup::ValuePresentation, {
            {"None", SkillValuePresentation::None},
            {"Interger", SkillValuePresentation::Interger},
            {"Percents", SkillValuePresentation::Percents},
            {"Milliseconds", SkillValuePresentation::Milliseconds}}));
// clang-format on

std::string UISkillsConfig::ValueText(const Data::CharacterSkillData& skill) const {
    const auto setup = std::ranges::find(SkillSetups, skill.id, &UISkillSetup::Id);
    // Only a missing setup falls back to the type. A setup whose presentation is None still counts
    // as found and is passed on as None.
    if (setup == SkillSetups.end()) return SkillValueText::GetDisplayValueWithType(skill.type, skill.value);
    return SkillValueText::GetDisplayValue(setup->ValuePresentation, skill.value);
}

} // namespace GameCore::UI
