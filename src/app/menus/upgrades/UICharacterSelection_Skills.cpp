/*
 * Drives the icons of the skill chain and the one details popup they share. Icons and skills are
 * paired by position, counted from 1, so the order of the icon list must follow the configured
 * skills. A change of character clears the selection and the popup, then binds to the new
 * character's level and skill level; a change of either redraws the icons. A tap on an icon looks
 * up its skill, highlights it and fills the popup.
 */
#include "app/menus/upgrades/UICharacterSelection_Skills.h"

#include "app/common/kit/MenuClick.h"
#include "app/menus/upgrades/UICharacterSelection_Popup.h"
#include "app/menus/upgrades/UICharacterSelection_SkillsIcon.h"
#include "app/menus/upgrades/UISkillsConfig.h"
#include "backend/model/Character.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"

#include <utility>

namespace GameCore::UI {

namespace {

using SkillsTab = UICharacterSelection_Skills;

} // namespace

// clang-format off
const Engine::FieldTable SkillsTab::fields = Engine::Describe<SkillsTab>("UICharacterSelection_Skills")
    .Field("listSkillIcons", &SkillsTab::listSkillIcons)
    .Field("popup", &SkillsTab::popup)
    .Field("closePopupBtn", &SkillsTab::closePopupBtn)
    .Field("skillsConfig", &SkillsTab::skillsConfig);
// clang-format on

void SkillsTab::PopupUpdate(const Data::CharacterSkillData& skill) {
    // The highlight goes by the skill's level, so it lands on the tapped icon only while that
    // level equals the icon's position.
    Select(skill.level);
    popup->Init(skill, skillsConfig->ValueText(skill), shownCharacter());
}

void SkillsTab::onCreate() {
    for (int position = 1; const auto& icon : listSkillIcons) {
        // The position is copied because the loop moves on. The skill is looked up at the tap, so
        // it belongs to the character shown then.
        OnMenuClick(
            icon->object()->Get<Engine::Button>(), [this, position] { PopupUpdate(SkillAt(position)); });
        ++position;
    }
    OnMenuClick(closePopupBtn, [this] {
        Select(0);
        popup->Disable();
    });
    CharacterFollower::onCreate();
}

void SkillsTab::OnCharacterChanged(Character& character, IConnectionCollector& bindings) {
    Select(0);
    popup->ForceDisable();
    // Nothing else here draws the icons for the new character, so the first drawing rests on these
    // bindings.
    character.Level().Bind([this](int) { UpdateTree(); }).AddTo(bindings);
    character.SkillLevel().ListenUpdates([this](int level) { OnSkillLevelChanged(level); }).AddTo(bindings);
}

void SkillsTab::OnSkillLevelChanged(int skillLevel) {
    UpdateTree();
    // Skill level 3 pulses the icon at index 2. Level 0 has no icon, and a level beyond the list
    // makes at() throw.
    if (skillLevel > 0) listSkillIcons.at(static_cast<std::size_t>(skillLevel - 1))->InitEffect();
}

void SkillsTab::UpdateTree() {
    for (int position = 1; const auto& icon : listSkillIcons) {
        const Data::CharacterSkillData& skill = SkillAt(position++);
        icon->Show(skill, skillsConfig->ValueText(skill), shownCharacter());
    }
}

void SkillsTab::Select(int position) {
    // Visits every icon, so selecting one also clears the one selected before.
    for (int current = 1; const auto& icon : listSkillIcons) icon->SelectItem(current++ == position);
}

const Data::CharacterSkillData& SkillsTab::SkillAt(int position) {
    return shownCharacter().Config()->skills[position];
}

} // namespace GameCore::UI
