#pragma once

#include "reactive/cells/EqualityChecker.h"

#include <concepts>

namespace Quillmoss {

/// Compares with the type's own operator: texts by their characters, and NaN equals NaN.
template <class T>
struct OwnEquality {
    static bool Equals(const T& a, const T& b) {
        if constexpr (std::floating_point<T>) {
            return a == b || (a != a && b != b);
        } else if constexpr (std::equality_comparable<T>) {
            return a == b;
        } else {
            return EqualityChecker<T>::Equals(a, b);
        }
    }
};

/// Every change counts.
template <class T>
struct NeverEqual {
    static bool Equals(const T&, const T&) { return false; }
};

} // namespace Quillmoss
