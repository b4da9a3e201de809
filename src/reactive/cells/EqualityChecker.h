#pragma once

#include "engine/core/Handle.h"
#include "engine/core/math/Vector3.h"
#include "engine/core/text/Text.h"
#include "reactive/cells/Comparers.h"

#include <memory>
#include <optional>
#include <type_traits>

namespace Quillmoss {

template <class T, template <class> class Template>
inline constexpr bool IsInstanceOf = false;
template <class T, template <class> class Template>
inline constexpr bool IsInstanceOf<Template<T>, Template> = true;
template <class T>
inline constexpr bool IsSharedPointer = IsInstanceOf<T, std::shared_ptr>;

/// Decides whether a new value is a change. Numbers, flags, enumerations and vectors compare by value,
/// pointers, handles and texts by identity, optionals by their contents, and other types by their registered
/// comparer.
template <class T>
class EqualityChecker {
public:
    /// Throws a NoComparerException when T needs a comparer and has none.
    static bool Equals(const T& a, const T& b) {
        static_assert(
            !std::is_same_v<T, std::string> && !std::is_same_v<T, const char*>,
            "a cell holds text as an Engine::Text");
        if constexpr (std::is_scalar_v<T> || IsSharedPointer<T> || std::is_same_v<T, Engine::Vector3>) {
            return a == b;
        } else if constexpr (std::is_same_v<T, Engine::Text> || IsInstanceOf<T, Engine::Handle>) {
            return a.IsSameObject(b);
        } else if constexpr (IsInstanceOf<T, std::weak_ptr>) {
            return !a.owner_before(b) && !b.owner_before(a);
        } else if constexpr (IsInstanceOf<T, std::optional>) {
            return a && b ? EqualityChecker<typename T::value_type>::Equals(*a, *b) : !a && !b;
        } else {
            static const IComparer<T>& comparer = Comparers::Require<T>();
            return comparer.Equals(a, b);
        }
    }
};

} // namespace Quillmoss
