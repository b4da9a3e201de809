/*
 * Stores the carrier before the subclass hook runs, and scales the summed amounts to their unit.
 */
#include "simulation/skills/BaseSkill.h"

namespace GameCore::Common::Game::Skills {

void BaseSkill::Activate(PlayerObject& player) {
    carrier = &player;
    ActivateInner();
}

void BaseSkill::Upgrade(const Data::CharacterSkillData& step) {
    // Level 1 with 5, then level 4 with 3 gives 8. Another level 4 step with 6 replaces the 3: 11.
    if (skill.charLevel < step.charLevel) prevSkillsValuesSum += skill.value;
    skill = step;
}

float BaseSkill::Value() const {
    const float amount = skill.value + prevSkillsValuesSum;
    if (valueType == SkillValueType::Percents) return amount * 0.01f;
    if (valueType == SkillValueType::Milliseconds) return amount * 0.001f;
    return amount;
}

void BaseSkill::Dispose() {
    connections.Dispose();
    GameInstanceStateComplex::Dispose();
}

} // namespace GameCore::Common::Game::Skills
