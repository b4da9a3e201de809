#pragma once

#include <array>
#include <string_view>

namespace Engine {

/// Its texts lie in the resource folder `languages/<name>`.
struct Language {
    std::string_view name;
    std::string_view code; ///< of two letters, as in the locale `ru_RU`
};

/// All languages of the application, by priority: the first is the default.
inline constexpr std::array Languages{Language{"English", "en"}, Language{"Russian", "ru"}};

} // namespace Engine
