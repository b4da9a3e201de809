/*
 * Parses JSON and turns a syntax error into a std::runtime_error that starts with the text's name.
 */
#include "engine/Json.h"

#include <stdexcept>
#include <string>

namespace Engine {

Json ParseJson(std::string_view text, std::string_view name) {
    try {
        return Json::parse(text);
    } catch (const Json::parse_error& error) {
        throw std::runtime_error(std::string(name) + " is not valid JSON: " + error.what());
    }
}

} // namespace Engine
