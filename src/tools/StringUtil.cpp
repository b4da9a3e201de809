/*
 * Builds the string at its full length, then overwrites each space with a draw from the 36
 * characters; zero gives an empty string.
 */
#include "tools/StringUtil.h"

#include "tools/Extensions.h"

#include <algorithm>
#include <string_view>

namespace GameCore::Tools::StringUtil {

std::string RandomString(std::size_t length) {
    static constexpr std::string_view characters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    std::string text(length, ' ');
    std::ranges::generate(text, [] { return Extensions::Random(characters); });
    return text;
}

} // namespace GameCore::Tools::StringUtil
