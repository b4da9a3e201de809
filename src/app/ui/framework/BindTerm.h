#pragma once

#include "app/ui/framework/LocalizationManager.h"
#include "app/ui/framework/UII2Localize.h"
#include "engine/core/text/Format.h"

namespace GameCore::UI {

/// Shows a term whose placeholders are filled with the arguments, and follows the language.
template <Engine::Textual... Arguments>
void BindTerm(const Engine::Handle<Engine::TextLabel>& label, std::string term, Arguments... arguments) {
    LocalizationManager::Bind(
        label, [=] { return Engine::Format(UII2Localize::GetLocalization(term), arguments...); });
}

} // namespace GameCore::UI
