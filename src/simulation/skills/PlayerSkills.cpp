/*
 * Turns the steps of a player's skill tree into skill objects. Start learns every step that the
 * player's skill level reaches, and only then activates the skills and adds them as states. The
 * order matters: ActiveSkill copies its value when activated, so a later Upgrade wouldn't add
 * uses.
 */
#include "simulation/skills/PlayerSkills.h"

#include "reactive/cells/StaticCell.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/skills/BaseSkill.h"
#include "simulation/skills/SkillFactory.h"

namespace GameCore::Common::Game::Skills {

void PlayerSkills::Start() {
    for (const auto& [level, step] : player->data().skills) {
        if (step.level <= player->playerData()->skillLevel) Learn(step);
    }
    for (const auto& skill : skills) {
        skill->Activate(*player);
        skill->UpdateFrequency(Tools::StateUpdateFrequency::HighFrequency);
        AddState(*skill);
    }
}

void PlayerSkills::Learn(const Data::CharacterSkillData& step) {
    const std::shared_ptr<BaseSkill> made = SkillFactory::CreateSkill(step);
    if (!made) return;
    // A custom skill exists once per class, so a second step upgrades it and the new object is
    // dropped. Generic skills stay separate, since two of one class can name different attributes.
    BaseSkill* const known = SkillFactory::IsCustomSkill(step) ? GetSkill(typeid(*made)) : nullptr;
    known ? known->Upgrade(step) : skills.push_back(made);
}

BaseSkill* PlayerSkills::GetSkill(const std::type_info& type) const {
    for (const auto& skill : skills) {
        if (typeid(*skill) == type) return skill.get();
    }
    return nullptr;
}

std::vector<PlayerSkills::Contributor> PlayerSkills::Contributors() {
    std::vector<Contributor> contributors;
    // Skills contribute for the whole match, hence the constant true.
    for (const auto& skill : skills) contributors.push_back({skill.get(), StaticCell<bool>::Intern(true)});
    return contributors;
}

void PlayerSkills::Dispose() {
    ClearSums();
    GameInstanceStateComplex::Dispose();
}

} // namespace GameCore::Common::Game::Skills
