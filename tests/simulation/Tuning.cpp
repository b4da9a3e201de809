#include "simulation/Tuning.h"

#include "config/CharacterData.h"
#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::Testing {

namespace {

using Net::Rest::GameConfig;

void FixProperty(GameConfig& config, int property, float value) {
    auto& rule = *Messages::Find(*config.mutable_characterproperties(), property)->mutable_value();
    rule.set_attr(0);
    rule.set_max(0);
    for (auto& character : *config.mutable_characters()) {
        Messages::Set(*character.mutable_value()->mutable_basicproperties(), property, value);
    }
}

void ReplaceSurvivorSkills(GameConfig& config, const std::vector<CustomSkillTypes>& customSkills) {
    auto& survivor = *Messages::Find(*config.mutable_characters(), SurvivorRecord().characterId);
    auto& skills = *survivor.mutable_value()->mutable_skills();
    skills.Clear();
    for (const CustomSkillTypes customSkill : customSkills) {
        auto& skill = *Messages::Add(skills, skills.size() + 1, {}).mutable_value();
        skill.set_type(static_cast<int>(Data::SkillType::PassiveSkill));
        skill.set_subtype(static_cast<int>(customSkill));
        skill.set_value(1);
    }
}

} // namespace

std::function<void(GameConfig&)>
Tuned(std::map<Data::CharacterPropertyEnum, float> properties, std::vector<CustomSkillTypes> survivorSkills) {
    return [=](GameConfig& config) {
        for (const auto& [property, value] : properties)
            FixProperty(config, static_cast<int>(property), value);
        ReplaceSurvivorSkills(config, survivorSkills);
    };
}

Data::PlayerData SkilledSurvivor(int skillLevel) {
    Data::PlayerData record = SurvivorRecord();
    record.skillLevel = skillLevel;
    return record;
}

} // namespace GameCore::Testing
