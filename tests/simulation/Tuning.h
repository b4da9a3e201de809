#pragma once

#include "config/CharacterData.h"
#include "config/CharacterProperty.h"
#include "simulation/skills/SkillFactory.h"

#include <map>
#include <vector>

namespace GameCore::Net::Rest {
class GameConfig;
}

namespace GameCore::Testing {

using Common::Game::Skills::CustomSkillTypes;

struct SkillStep {
    SkillStep(Data::SkillType kind, Data::TableKey subject, std::int32_t amount, std::int32_t level = 1)
        : type(kind), subType(subject.id), value(amount), charLevel(level) {}
    SkillStep(CustomSkillTypes skill, std::int32_t amount = 0, std::int32_t level = 1)
        : SkillStep(Data::SkillType::PassiveSkill, skill, amount, level) {}

    Data::SkillType type;
    std::int32_t subType;
    std::int32_t value;
    std::int32_t charLevel;
};

/// How the balance of a test's match differs from the development configuration.
struct Tuning {
    /// Base values for all characters. Attributes and limits don't apply to them; the maniac's counters do.
    std::map<Data::CharacterPropertyEnum, float> properties{};
    /// Unless empty, the skill tree of all characters. A player has the steps up to its skill level.
    std::vector<SkillStep> skills{};

    void ApplyTo(Net::Rest::GameConfig& config) const;
};

} // namespace GameCore::Testing
