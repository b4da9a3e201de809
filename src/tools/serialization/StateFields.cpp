#include "tools/serialization/StateFields.h"

namespace GameCore::Tools {

bool StateNameBefore(std::string_view a, std::string_view b) {
    const auto rank = [](char c) {
        if (c == '_') return 0;
        return c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : +c;
    };
    const auto order = std::lexicographical_compare_three_way(
        a.begin(), a.end(), b.begin(), b.end(), [&](char x, char y) { return rank(x) <=> rank(y); });
    return order != 0 ? order < 0 : a > b; // lower-case letters have the higher codes
}

} // namespace GameCore::Tools
