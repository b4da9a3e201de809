#pragma once

#include "app/menus/upgrades/SkillValueText.h"
#include "engine/scene/SceneObject.h"

#include <vector>

namespace GameCore::UI {

struct UISkillSetup {
    int Id = 0;
    SkillValuePresentation ValuePresentation = SkillValuePresentation::None;
};

/// Lists the skills whose value the rule for their type would misrepresent.
class UISkillsConfig final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    /// By the skill's first setup, or without one by its type.
    std::string ValueText(const Data::CharacterSkillData& skill) const;

private:
    bool needsFrames() const override { return false; }

    std::vector<UISkillSetup> SkillSetups;
};

} // namespace GameCore::UI
