#pragma once

#include "engine/core/Text.h"
#include "reactive/cells/Comparers.h"

#include <memory>
#include <type_traits>

namespace Quillmoss {

template <class T>
inline constexpr bool IsSharedPointer = false;
template <class T>
inline constexpr bool IsSharedPointer<std::shared_ptr<T>> = true;

/// Whether a new value is a change. Numbers, flags and enumerations compare by value, pointers and texts by
/// identity, and all other types by the comparer that is registered for them.
template <class T>
class EqualityChecker {
public:
    /// Throws a NoComparerException when T needs a comparer and has none.
    static bool Equals(const T& a, const T& b) {
        static_assert(
            !std::is_same_v<T, std::string> && !std::is_same_v<T, const char*>,
            "a cell holds text as an Engine::Text");
        if constexpr (std::is_scalar_v<T> || IsSharedPointer<T>) {
            return a == b;
        } else if constexpr (std::is_same_v<T, Engine::Text>) {
            return a.IsSameObject(b);
        } else {
            static const IComparer<T>& comparer = Comparers::Require<T>();
            return comparer.Equals(a, b);
        }
    }
};

} // namespace Quillmoss
