#pragma once

#include "app/menus/character/CharacterFollower.h"

#include <vector>

namespace Engine {
class TextLabel;
class Toggle;
} // namespace Engine

namespace GameCore::Data {
struct CharacterSkillData;
}

namespace GameCore::UI {

/// The tabs of the character screen. Each page is active while its tab is shown, so a page refreshes itself
/// in `onEnable`. Switch after `UICharacterSelection::InitScreen`, which chooses a tab of its own.
class UICharacterSelection_CategorySwitcher final : public CharacterFollower {
public:
    enum class States { Items, Parameters, Skills, Info };

    static const Engine::FieldTable fields;

    static Engine::Handle<UICharacterSelection_CategorySwitcher> instance();

    States state() const { return stateValue; }
    void state(States v);

    void SwitchStateToParameters() { state(States::Parameters); }
    /// Also opens the skill's popup.
    void SwitchStateToSkills(const Data::CharacterSkillData& skill);
    /// Shows the tab on which the screen opens.
    void PrepareButtons();

private:
    void onCreate() override;
    void OnCharacterChanged(Character& character, IConnectionCollector& bindings) override;

    void PrepareText();

    // By `States`.
    std::vector<Engine::Handle<Engine::Toggle>> tabs;
    std::vector<Engine::Handle<Engine::SceneObject>> pages;

    Engine::Handle<Engine::SceneObject> itemsBadge, parametersBadge, skillsBadge;
    Engine::Handle<Engine::TextLabel> headerLabel;
    States stateValue = States::Items;
};

} // namespace GameCore::UI
