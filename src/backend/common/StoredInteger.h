#pragma once

#include "engine/core/Preferences.h"
#include "engine/core/text/ParseInteger.h"

#include <optional>
#include <string_view>

namespace GameCore {

/// The number that a preference holds as decimal text. A damaged one counts as absent.
template <std::integral T>
std::optional<T> StoredInteger(std::string_view key) {
    return Engine::ParseInteger<T>(Engine::Preferences::Current().GetText(key).value_or(""));
}

} // namespace GameCore
