#pragma once

#include <memory>
#include <utility>

namespace Engine {

/// Makes an object that its caller owns, and then runs its `Constructed()`, if it has one: the step in
/// which a base class may call into its subclass, which C++ doesn't do from a constructor.
template <class T, class... Arguments>
std::shared_ptr<T> Make(Arguments&&... arguments) {
    auto object = std::make_shared<T>(std::forward<Arguments>(arguments)...);
    if constexpr (requires { object->Constructed(); }) object->Constructed();
    return object;
}

} // namespace Engine
