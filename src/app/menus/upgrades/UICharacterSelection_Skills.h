#pragma once

#include "app/menus/character/CharacterFollower.h"

#include <vector>

namespace Engine {
class Button;
}

namespace GameCore::Data {
struct CharacterSkillData;
} // namespace GameCore::Data

namespace GameCore::UI {

class UICharacterSelection_Popup;
class UICharacterSelection_SkillsIcon;
class UISkillsConfig;

/// The character screen's tab that shows the chain of skills.
class UICharacterSelection_Skills final : public CharacterFollower {
public:
    static const Engine::FieldTable fields;

    /// Opens the details of a configured skill of the shown character. The tab must be shown.
    void PopupUpdate(const Data::CharacterSkillData& skill);

private:
    void onCreate() override;
    void OnCharacterChanged(Character& character, IConnectionCollector& bindings) override;

    void OnSkillLevelChanged(int skillLevel);
    void UpdateTree();
    /// Position 0 selects none.
    void Select(int position);
    static const Data::CharacterSkillData& SkillAt(int position);

    std::vector<Engine::Handle<UICharacterSelection_SkillsIcon>> listSkillIcons;
    Engine::Handle<UICharacterSelection_Popup> popup;
    Engine::Handle<Engine::Button> closePopupBtn;
    Engine::Handle<UISkillsConfig> skillsConfig;
};

} // namespace GameCore::UI
