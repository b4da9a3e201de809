#pragma once

#include <string>

/// The terms of a character attribute's texts, by its configured name, such as "CommonSpeed".
namespace GameCore::AttributionDescription {

inline std::string tagName(const std::string& attribute) { return "Attribute_name_" + attribute; }
inline std::string tagDescription(const std::string& attribute) {
    return "Attribute_description_" + attribute;
}

} // namespace GameCore::AttributionDescription
