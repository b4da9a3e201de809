#include "simulation/skills/SkillTree.h"

#include "messages/clientProtocol.pb.h"

namespace GameCore::Testing {
namespace {

void ReplaceTree(Net::Rest::GameConfig::Character& character, const std::vector<SkillStep>& steps) {
    character.clear_skills();
    for (const SkillStep& step : steps) {
        auto& entry = *character.add_skills();
        entry.set_key(character.skills_size());
        entry.mutable_value()->set_type(static_cast<std::int32_t>(step.type));
        entry.mutable_value()->set_subtype(step.subType);
        entry.mutable_value()->set_value(step.value);
        entry.mutable_value()->set_charlevel(step.charLevel);
    }
}

} // namespace

MatchSetup WithSkills(Data::Role local, std::vector<SkillStep> steps) {
    MatchSetup setup{.local = local};
    Data::PlayerData& carrier = local == Data::Role::Maniac ? setup.maniac : setup.survivors.front();
    carrier.skillLevel = static_cast<std::int32_t>(steps.size());
    setup.configure = [steps = std::move(steps), id = carrier.characterId](Net::Rest::GameConfig& config) {
        for (auto& character : *config.mutable_characters()) {
            if (character.key() == id) ReplaceTree(*character.mutable_value(), steps);
        }
    };
    return setup;
}

} // namespace GameCore::Testing
