#include "app/menus/settings/LanguageList.h"

#include "app/common/audio/AudioList.h"
#include "app/common/audio/AudioManager.h"
#include "app/common/flow/ActionManager.h"
#include "app/common/kit/layout/VarnickComonTool.h"
#include "app/common/text/LocalizationManager.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/TextLabel.h"
#include "engine/widgets/Toggle.h"

namespace GameCore::UI {

namespace {

constexpr int FixedStepsUntilClosed = 6;

std::string NameTermOf(const LanguageData& language) { return "Language_" + std::string(language.Name); }

const LanguageData& CurrentLanguage() {
    return LocalizationManager::GetLanguageDataByCode(ActionManager::Language());
}

} // namespace

// clang-format off
const Engine::FieldTable LanguageList::fields = Engine::Describe<LanguageList>("LanguageList")
    .Field("bntOpenLanguageList", &LanguageList::bntOpenLanguageList)
    .Field("languageCurrentLabel", &LanguageList::languageCurrentLabel)
    .Field("backgound", &LanguageList::backgound)
    .Field("bntPref", &LanguageList::bntPref);
// clang-format on

void LanguageList::onStart() {
    for (const LanguageData& language : LocalizationManager::Locales()) AddButton(language);
    languageCurrentLabel->term(NameTermOf(CurrentLanguage()));
    bntOpenLanguageList->onClick.Add(this, &LanguageList::Open);
}

// Another dialog, which has covered the settings, has ended the routine.
void LanguageList::onEnable() {
    if (backgound->active()) Engine::Start(this, CloseAfterNextTap());
}

void LanguageList::AddButton(const LanguageData& language) {
    const auto button = bntPref->Clone(bntPref->parent());
    button->name(std::string(language.Name));
    button->active(true);
    button->Find<Engine::TextLabel>(Engine::Inactive::Include)->term(NameTermOf(language));
    const auto toggle = button->Get<Engine::Toggle>();
    toggle->isOn(&language == &CurrentLanguage());
    toggle->onValueChanged.Add([this, &language](bool isOn) {
        if (isOn) Choose(language);
    });
}

void LanguageList::Open() {
    if (backgound->active()) return;
    backgound->active(true);
    Engine::Start(this, CloseAfterNextTap());
}

Engine::Routine LanguageList::CloseAfterNextTap() {
    do {
        co_yield Engine::NextFrame{};
    } while (!Varnick::Tools::VarnickComonTool::HasAnyTouchEnded());
    for (int step = 0; step < FixedStepsUntilClosed; ++step) {
        co_yield Engine::FixedStep{};
    }
    AudioManager::Play(AudioList::MenuClick);
    backgound->active(false);
}

void LanguageList::Choose(const LanguageData& language) {
    ActionManager::Language(std::string(language.Code));
    languageCurrentLabel->term(NameTermOf(language));
    backgound->active(false);
}

} // namespace GameCore::UI
