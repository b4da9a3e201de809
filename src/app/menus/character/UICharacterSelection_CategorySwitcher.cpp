/*
 * Keeps one tab of the character screen chosen, with its page, header and badges in step. A tap on
 * a tab and a call from code both end in `state(States)`, which records the tab, activates its
 * page and rebuilds the header. A new character arrives through `OnCharacterChanged`, which
 * recolors the tabs and binds the badges and the level. Both paths meet in `PrepareText`, which
 * builds the header from the current tab and character.
 */
#include "app/menus/character/UICharacterSelection_CategorySwitcher.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/pictures/ColorCollection.h"
#include "app/common/text/CharacterDescription.h"
#include "app/common/text/FormatTerm.h"
#include "app/common/text/LocalizationManager.h"
#include "app/common/text/UII2Localize.h"
#include "app/menus/character/UICharacterSelection.h"
#include "app/menus/upgrades/UICharacterSelection_Skills.h"
#include "backend/profile/Profile.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/Toggle.h"
#include "reactive/bindings/ReactiveUI.h"

namespace GameCore::UI {
namespace {

using Tab = UICharacterSelection_CategorySwitcher::States;

// The icon is searched for among inactive objects too, so it takes the color even while it is
// switched off.
void Accentuate(Engine::SceneObject& tab, Engine::Color accent) {
    tab.Get<Engine::Image>()->shape().border.color = accent;
    tab.FindNamed("Icon", Engine::Inactive::Include)->Get<Engine::Image>()->iconColor(accent);
}

/// The other pages have headers of their own.
std::string HeaderOf(Tab tab, const Data::ProfileModel::Character& character) {
    if (tab == Tab::Skills) return UII2Localize::GetLocalization("CharcaterSelection_Tab_Skills");
    if (tab != Tab::Parameters) return {};
    // At level 7 this gives the short name, a comma and the level term formatted with 7.
    return CharacterDescription::GetCharShortNameToId(character.Id()) + ", " +
        FormatTerm("UIBlockResearch_upgradeLevel", character.Level().value());
}

} // namespace

// clang-format off
const Engine::FieldTable UICharacterSelection_CategorySwitcher::fields = Engine::Describe<UICharacterSelection_CategorySwitcher>("UICharacterSelection_CategorySwitcher")
    .Field("tabs", &UICharacterSelection_CategorySwitcher::tabs)
    .Field("pages", &UICharacterSelection_CategorySwitcher::pages)
    .Field("itemsBadge", &UICharacterSelection_CategorySwitcher::itemsBadge)
    .Field("parametersBadge", &UICharacterSelection_CategorySwitcher::parametersBadge)
    .Field("skillsBadge", &UICharacterSelection_CategorySwitcher::skillsBadge)
    .Field("headerLabel", &UICharacterSelection_CategorySwitcher::headerLabel);
// clang-format on

Engine::Handle<UICharacterSelection_CategorySwitcher> UICharacterSelection_CategorySwitcher::instance() {
    return UICharacterSelection::instance()->object()->Get<UICharacterSelection_CategorySwitcher>();
}

// The value serves as an index, so `tabs` and `pages` must keep the order of the enum: `Skills` is
// 2, which turns on the third toggle and leaves only the third page active. `stateValue` is set
// before the toggle, because the toggle's handler compares against it and would otherwise take
// this switch for a tap, with a click sound and a second pass.
void UICharacterSelection_CategorySwitcher::state(States v) {
    stateValue = v;
    const auto chosen = static_cast<std::size_t>(v);
    tabs[chosen]->isOn(true);
    for (std::size_t i = 0; i < pages.size(); ++i) pages[i]->active(i == chosen);
    PrepareText();
}

void UICharacterSelection_CategorySwitcher::SwitchStateToSkills(const Data::CharacterSkillData& skill) {
    // The tab is switched first, so that the skills page is active by the time its popup is asked
    // for.
    state(States::Skills);
    object()->Find<UICharacterSelection_Skills>()->PopupUpdate(skill);
}

void UICharacterSelection_CategorySwitcher::PrepareButtons() {
    // The lock is read once, at the call. An unlock that happens later does not change the tab
    // from here.
    state(shownCharacter().Unlocked().value() ? States::Items : States::Parameters);
}

void UICharacterSelection_CategorySwitcher::onCreate() {
    for (std::size_t i = 0; i < tabs.size(); ++i) {
        tabs[i]->onValueChanged.Add([this, tab = static_cast<States>(i)](bool isOn) {
            if (!isOn || tab == stateValue) return; // switched by code
            AudioManager::Play(AudioList::MenuClick);
            state(tab);
        });
    }
    CharacterFollower::onCreate();
}

void UICharacterSelection_CategorySwitcher::OnCharacterChanged(
    Character& character, IConnectionCollector& bindings) {
    for (const auto& tab : tabs) Accentuate(*tab->object(), ColorCollection::GetLightColor(character.Role()));
    SetActive(itemsBadge, character.ItemCanBeCollected()).AddTo(bindings);
    SetActive(parametersBadge, character.LevelCanBeUpgraded()).AddTo(bindings);
    SetActive(skillsBadge, character.SkillCanBeUpgraded()).AddTo(bindings);
    // The header contains the level on the parameters tab, so it is rebuilt when the level
    // changes.
    character.Level().Bind([this](int) { PrepareText(); }).AddTo(bindings);
}

void UICharacterSelection_CategorySwitcher::PrepareText() {
    // The lambda holds the tab and the character of this moment, so the header has to be bound
    // again after either changes.
    LocalizationManager::Bind(
        headerLabel, [tab = stateValue, &character = shownCharacter()] { return HeaderOf(tab, character); });
}

} // namespace GameCore::UI
