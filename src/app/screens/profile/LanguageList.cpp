/*
 * Fills a drop-down list with one button per locale and switches the language on a tap. The
 * buttons are cloned once at the start; a choice then sets the language, renames the label of the
 * closed list and hides the list.
 */
#include "app/screens/profile/LanguageList.h"

#include "app/client/flow/ActionManager.h"
#include "app/ui/framework/LocalizationManager.h"
#include "app/ui/kit/MenuClick.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/Toggle.h"

namespace GameCore::UI {

namespace {

std::string NameTermOf(const LanguageData& language) { return "Language_" + std::string(language.Name); }

const LanguageData& CurrentLanguage() { return LocalizationManager::GetLanguageDataByCode(ActionManager::Language()); }

} // namespace

// clang-format off
const Engine::FieldTable LanguageList::fields = Engine::Describe<LanguageList>("LanguageList")
    .Field("bntOpenLanguageList", &LanguageList::bntOpenLanguageList)
    .Field("outside", &LanguageList::outside)
    .Field("languageCurrentLabel", &LanguageList::languageCurrentLabel)
    .Field("backgound", &LanguageList::backgound)
    .Field("bntPref", &LanguageList::bntPref);
// clang-format on

void LanguageList::onStart() {
    for (const LanguageData& language : LocalizationManager::Locales()) AddButton(language);
    languageCurrentLabel->term(NameTermOf(CurrentLanguage()));
    bntOpenLanguageList->onClick.Add([this] { backgound->active(true); });
    OnMenuClick(outside, [this] { backgound->active(false); });
}

void LanguageList::AddButton(const LanguageData& language) {
    // The copy goes under the template's own parent, and has to be activated because the template
    // is hidden.
    const auto button = bntPref->Clone(bntPref->parent());
    button->name(std::string(language.Name));
    button->active(true);
    // The list may still be closed, so the search must take in inactive labels.
    button->Find<Engine::TextLabel>(Engine::Inactive::Include)->term(NameTermOf(language));
    // Compares addresses, not codes, so both lookups must hand out the same stored object. A copy
    // would leave the toggle off.
    button->Get<Engine::Toggle>()->isOn(&language == &CurrentLanguage());
    // The language is captured by reference and must outlive the button.
    OnMenuClick(button->Get<Engine::Button>(), [this, &language] { Choose(language); });
}

void LanguageList::Choose(const LanguageData& language) {
    ActionManager::Language(std::string(language.Code));
    languageCurrentLabel->term(NameTermOf(language));
    backgound->active(false);
}

} // namespace GameCore::UI
