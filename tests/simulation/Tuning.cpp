/*
 * Writes a test's tuning into a configuration message before the match reads it. Properties are
 * fixed one by one for all characters, then the skill trees are replaced if any skills are given.
 */
#include "simulation/Tuning.h"

#include "messages/Entries.h"
#include "messages/clientProtocol.pb.h"

namespace GameCore::Testing {

namespace {

using Net::Rest::GameConfig;

void FixProperty(GameConfig& config, int property, float value) {
    // The property must already have a rule in the configuration, since the result of the search
    // is dereferenced unchecked.
    auto& rule = *Messages::Find(*config.mutable_characterproperties(), property)->mutable_value();
    rule.set_attr(0);
    rule.set_max(0);
    for (auto& character : *config.mutable_characters()) {
        Messages::Set(*character.mutable_value()->mutable_basicproperties(), property, value);
    }
}

void ReplaceSkillTree(GameConfig::Character& character, const std::vector<SkillStep>& steps) {
    auto& tree = *character.mutable_skills();
    tree.Clear();
    for (const SkillStep& step : steps) {
        // Keys follow the order of the steps and start at 1, because the size is read before the
        // entry is added.
        auto& skill = *Messages::Add(tree, tree.size() + 1, {}).mutable_value();
        skill.set_type(static_cast<std::int32_t>(step.type));
        skill.set_subtype(step.subType);
        skill.set_value(step.value);
        skill.set_charlevel(step.charLevel);
    }
}

} // namespace

void Tuning::ApplyTo(GameConfig& config) const {
    for (const auto& [property, value] : properties) FixProperty(config, static_cast<int>(property), value);
    // An empty list keeps the trees of the configuration instead of clearing them.
    if (skills.empty()) return;
    for (auto& character : *config.mutable_characters()) ReplaceSkillTree(*character.mutable_value(), skills);
}

} // namespace GameCore::Testing
