#include "simulation/skills/SkillTree.h"

#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::Testing {

void ReplaceSkillTree(
    Net::Rest::GameConfig& config, std::int32_t characterId, const std::vector<SkillStep>& steps) {
    auto& tree =
        *Messages::Find(*config.mutable_characters(), characterId)->mutable_value()->mutable_skills();
    tree.Clear();
    for (const SkillStep& step : steps) {
        auto& skill = *Messages::Add(tree, tree.size() + 1, {}).mutable_value();
        skill.set_type(static_cast<std::int32_t>(step.type));
        skill.set_subtype(step.subType);
        skill.set_value(step.value);
        skill.set_charlevel(step.charLevel);
    }
}

MatchSetup WithSkills(Data::Role local, std::vector<SkillStep> steps) {
    MatchSetup setup{.local = local};
    Data::PlayerData& carrier = local == Data::Role::Maniac ? setup.maniac : setup.survivors.front();
    carrier.skillLevel = static_cast<std::int32_t>(steps.size());
    setup.configure = [steps = std::move(steps), id = carrier.characterId](Net::Rest::GameConfig& config) {
        ReplaceSkillTree(config, id, steps);
    };
    return setup;
}

} // namespace GameCore::Testing
