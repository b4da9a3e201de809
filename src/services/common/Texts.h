#pragma once

#include "engine/core/time/TimeSource.h"

#include <map>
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

/// Returns the MD5 digest in upper case. Each character outside ASCII is hashed as a question mark.
std::string CalculateMD5Hash(std::string_view input);
/// Appends a parameter to a URL, without escaping it.
std::string AddGetParam(const std::string& url, std::string_view name, std::string_view value);

/// Reads a store's install referrer into the keys "google_id", "source", "medium", "content", "term" and
/// "campaign". Decodes nothing. Of a repeated key the last value counts.
std::map<std::string, std::string> ParseReferrerString(std::string_view url);

} // namespace GameCore::Texts
