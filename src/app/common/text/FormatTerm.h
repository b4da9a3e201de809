#pragma once

#include "app/common/text/UII2Localize.h"
#include "engine/core/text/Format.h"

namespace GameCore::UI {

/// Returns the term's text in the current language, with its placeholders filled with the arguments.
template <Engine::Textual... Arguments>
std::string FormatTerm(std::string_view term, const Arguments&... arguments) {
    return Engine::Format(UII2Localize::GetLocalization(term), arguments...);
}

} // namespace GameCore::UI
