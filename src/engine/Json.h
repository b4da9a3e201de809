#pragma once

#include <nlohmann/json.hpp>
#include <string_view>

namespace Engine {

/// A JSON value whose members stay in the order of the text.
using Json = nlohmann::ordered_json;

/// Parses a text; `name` tells in an error's message which one it was.
Json ParseJson(std::string_view text, std::string_view name);

} // namespace Engine
