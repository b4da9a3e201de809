#pragma once

#include "engine/core/time/TimeSource.h"

#include <optional>
#include <string>
#include <string_view>

namespace GameCore::Texts {

template <class Elements, class TextOf>
std::string JoinToString(const Elements& elements, const TextOf& textOf, std::string_view separator) {
    std::string joined;
    for (std::string_view gap; const auto& element : elements) {
        (joined += gap) += textOf(element);
        gap = separator;
    }
    return joined;
}

/// Returns a text such as "2024-03-05 07:08:09", whatever the locale.
std::string CookDateTimeString(Engine::LocalTime time);
/// Reads that form, and returns nothing for any other.
std::optional<Engine::LocalTime> ParseDateTime(const std::string& text);

} // namespace GameCore::Texts
