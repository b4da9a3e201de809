#pragma once

#include <memory>
#include <utility>

namespace Engine {

/// Creates an object and then calls its `Constructed()`, if it has one. Unlike a constructor, that method can
/// make virtual calls into the subclass.
template <class T, class... Arguments>
std::shared_ptr<T> Make(Arguments&&... arguments) {
    auto object = std::make_shared<T>(std::forward<Arguments>(arguments)...);
    if constexpr (requires { object->Constructed(); }) object->Constructed();
    return object;
}

} // namespace Engine
