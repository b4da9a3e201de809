#pragma once

#include <string_view>

namespace GameCore::UI {

/// For a tap that the match refuses: plays the error sound, and shows the reason in the message line.
void Refuse(std::string_view reasonTerm);

constexpr std::string_view NotReadyTerm = "Map_message_abilityNotReady";

} // namespace GameCore::UI
