#pragma once

#include <optional>
#include <string_view>

/// A player's name has 2 to 15 ASCII letters and digits, with at most one blank inside.
namespace GameCore::UI::PlayerNameValidator {

/// Returns the term that explains the first rule that the name breaks; none for a valid name.
std::optional<std::string_view> FindError(std::string_view name);

} // namespace GameCore::UI::PlayerNameValidator
