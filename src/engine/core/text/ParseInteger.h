#pragma once

#include <charconv>
#include <concepts>
#include <optional>
#include <string_view>

namespace Engine {

/// Returns none unless the whole text is a decimal number that the type can hold.
template <std::integral T>
std::optional<T> ParseInteger(std::string_view text) {
    T number{};
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    if (error != std::errc{} || stop != end) return std::nullopt;
    return number;
}

} // namespace Engine
