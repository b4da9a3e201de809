#pragma once

#include <string>
#include <string_view>

namespace GameCore::UI::UII2Localize {

/// The term's text in the current language; empty for a missing term.
std::string GetLocalization(std::string_view tag);

} // namespace GameCore::UI::UII2Localize
