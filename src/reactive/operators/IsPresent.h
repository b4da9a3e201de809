#pragma once

#include <type_traits>

namespace Quillmoss {

/// False for a null pointer, an absent text and an empty optional. Types that can't be absent are present.
template <class T>
bool IsPresent(const T& value) {
    if constexpr (!std::is_arithmetic_v<T> && !std::is_enum_v<T> && requires { static_cast<bool>(value); }) {
        return static_cast<bool>(value);
    } else {
        return true;
    }
}

} // namespace Quillmoss
