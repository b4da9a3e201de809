#pragma once

#include <type_traits>

namespace Quillmoss {

/// Whether a value is there: not a null pointer, an absent text or an empty optional. Numbers, flags,
/// enumerations and all else that can't be absent are.
template <class T>
bool IsPresent(const T& value) {
    if constexpr (!std::is_arithmetic_v<T> && !std::is_enum_v<T> && requires { static_cast<bool>(value); }) {
        return static_cast<bool>(value);
    } else {
        return true;
    }
}

} // namespace Quillmoss
