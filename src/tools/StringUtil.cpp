#include "tools/StringUtil.h"

#include "engine/core/Random.h"

#include <algorithm>
#include <string_view>

namespace GameCore::Tools::StringUtil {

std::string RandomString(std::size_t length) {
    static constexpr std::string_view characters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    static Engine::Random random;
    std::string text(length, ' ');
    std::ranges::generate(text, [] { return characters[random.Next(characters.size())]; });
    return text;
}

} // namespace GameCore::Tools::StringUtil
