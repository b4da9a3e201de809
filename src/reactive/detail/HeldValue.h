#pragma once

#include <memory>

namespace Quillmoss {

/// A type-erased shared value.
using HeldValue = std::shared_ptr<const void>;

HeldValue Held(const void* value, void (*destroy)(const void* value));

/// Copies a value that is known to be a T.
template <class T>
HeldValue HeldCopy(const void* value) {
    return Held(
        new T(*static_cast<const T*>(value)), [](const void* copy) { delete static_cast<const T*>(copy); });
}

} // namespace Quillmoss
