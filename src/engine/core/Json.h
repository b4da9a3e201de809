#pragma once

#include <cstdint>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <string_view>

namespace Engine {

/// A JSON value whose members stay in the order of the text.
using Json = nlohmann::ordered_json;

/// Parses a text, which may contain comments. `name` identifies the text in error messages.
Json ParseJson(std::string_view text, std::string_view name);

/// The member with exactly this key, or a null node: an absent member reads like one that is null, and
/// so do the members of an absent object. Looping over a null node does nothing.
const Json& Member(const Json& object, std::string_view key);
/// None for a null node.
std::optional<std::string> TextOf(const Json& node);
/// 0 for a null node; a fraction loses its decimals. Throws a std::runtime_error for anything but numbers.
std::int32_t IntegerOf(const Json& node);

} // namespace Engine
