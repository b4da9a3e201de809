#include "engine/core/Json.h"

#include "engine/core/math/Numbers.h"

#include <stdexcept>

namespace Engine {

Json ParseJson(std::string_view text, std::string_view name) {
    // Printing and copying a value are recursive, so deep nesting would overflow the stack.
    const auto refuseDepth = [](int depth, Json::parse_event_t, const Json&) {
        if (depth > 100) throw std::runtime_error("it is nested too deeply");
        return true;
    };
    try {
        return Json::parse(text, refuseDepth, /*allow_exceptions=*/true, /*ignore_comments=*/true);
    } catch (const std::exception& error) { // also for a number that no double can hold
        throw std::runtime_error(std::string(name) + " is not valid JSON: " + error.what());
    }
}

const Json& Member(const Json& object, std::string_view key) {
    static const Json absent;
    if (!object.is_object()) return absent;
    const auto found = object.find(key);
    return found == object.end() ? absent : *found;
}

std::optional<std::string> TextOf(const Json& node) {
    if (node.is_null()) return std::nullopt;
    return node.is_string() ? node.get<std::string>() : node.dump();
}

std::int32_t IntegerOf(const Json& node) {
    if (node.is_null()) return 0;
    if (!node.is_number())
        throw std::runtime_error("A number is expected in place of the JSON " + node.dump());
    return Truncate(node.get<double>());
}

} // namespace Engine
