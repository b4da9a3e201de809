/*
 * Wraps the JSON library so that odd input leads to a replacement, a null node or an empty text
 * instead of an exception for the cases handled here.
 */
#include "services/common/JsonRecords.h"

namespace GameCore::JsonRecords {

// The library's default error handler would throw on invalid UTF-8. Valid characters outside ASCII
// are written as they are, not as escapes.
std::string Compact(const Json& value) { return value.dump(-1, ' ', false, Json::error_handler_t::replace); }

// A parser's runtime_error and a valid array or number end alike, so callers need just one null
// check.
Json ParseObject(std::string_view text) try {
    Json node = Engine::ParseJson(text, "An object");
    return node.is_object() ? std::move(node) : Json();
} catch (const std::runtime_error&) {
    return {};
}

std::string MemberText(const Json& object, std::string_view key) {
    return Engine::TextOf(Engine::Member(object, key)).value_or("");
}

} // namespace GameCore::JsonRecords
