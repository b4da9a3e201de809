/*
 * Tests a name against one rule after another and stops at the first failure, so the order of the
 * tests decides which message a player gets.
 */
#include "app/menus/profile/PlayerNameValidator.h"

#include <algorithm>

namespace GameCore::UI::PlayerNameValidator {

namespace {

constexpr std::size_t ShortestName = 2;
constexpr std::size_t LongestName = 15;

// Works on single bytes, so each byte of a non-ASCII UTF-8 letter is refused.
bool IsAllowed(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == ' ';
}

} // namespace

std::optional<std::string_view> FindError(std::string_view name) {
    if (name.starts_with(' ')) return "Setting_Error_NameNotBeginWithSpace";
    // The check for emptiness protects `front()`; an empty name goes on to the length test and
    // fails there.
    if (!name.empty() && !IsAllowed(name.front())) return "Setting_Error_CharNotValid";
    if (name.size() < ShortestName) return "Setting_Error_Long";
    if (name.ends_with(' ')) return "Setting_Error_noSpaceOnLastCharName";
    if (!std::ranges::all_of(name, IsAllowed)) return "Setting_Error_noSpaceOnFirstCharName";
    // Counts blanks anywhere in the name: "a b" passes, "a b c" has two and fails.
    if (std::ranges::count(name, ' ') > 1) return "Setting_Error_OneSpace";
    if (name.size() > LongestName) return "Setting_Error_CharError";
    return std::nullopt;
}

} // namespace GameCore::UI::PlayerNameValidator
