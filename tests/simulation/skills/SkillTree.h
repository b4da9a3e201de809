#pragma once

#include "config/CharacterData.h"
#include "simulation/TestMatch.h"
#include "simulation/skills/SkillFactory.h"

#include <vector>

namespace GameCore::Testing {

struct SkillStep {
    SkillStep(Data::SkillType kind, Data::TableKey subject, std::int32_t amount, std::int32_t level = 1)
        : type(kind), subType(subject.id), value(amount), charLevel(level) {}
    SkillStep(Common::Game::Skills::CustomSkillTypes skill, std::int32_t amount = 0, std::int32_t level = 1)
        : SkillStep(Data::SkillType::PassiveSkill, skill, amount, level) {}

    Data::SkillType type;
    std::int32_t subType;
    std::int32_t value;
    std::int32_t charLevel;
};

void ReplaceSkillTree(
    Net::Rest::GameConfig& config, std::int32_t characterId, const std::vector<SkillStep>& steps);

/// Returns a setup in which the local player has unlocked exactly these steps, and nobody else any.
MatchSetup WithSkills(Data::Role local, std::vector<SkillStep> steps);

} // namespace GameCore::Testing
