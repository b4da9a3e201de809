#include "simulation/Tuning.h"

#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"
#include "simulation/skills/SkillTree.h"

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

} // namespace

std::function<void(GameConfig&)>
Tuned(std::map<Data::CharacterPropertyEnum, float> properties, std::vector<CustomSkillTypes> survivorSkills) {
    return [=](GameConfig& config) {
        for (const auto& [property, value] : properties)
            FixProperty(config, static_cast<int>(property), value);
        ReplaceSkillTree(
            config, SurvivorRecord().characterId, {survivorSkills.begin(), survivorSkills.end()});
    };
}

Data::PlayerData SkilledSurvivor(int skillLevel) {
    Data::PlayerData record = SurvivorRecord();
    record.skillLevel = skillLevel;
    return record;
}

} // namespace GameCore::Testing
