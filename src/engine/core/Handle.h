#pragma once

#include "engine/core/Referent.h"

#include <concepts>
#include <cstddef>
#include <stdexcept>

namespace Engine {

/// Refers to a scene object, to a component, or to an interface that a component implements. It reads as
/// missing, like a null pointer, once its target has been destroyed; using a missing target throws. Threads
/// other than the stage's may copy handles, but must not dereference them.
template <class T>
class Handle {
public:
    Handle() = default;
    Handle(std::nullptr_t) {}
    template <class U>
    requires std::convertible_to<U*, T*> Handle(U* target) : slot(SlotOf(target)) {}
    template <class U>
    requires std::convertible_to<U*, T*> Handle(const Handle<U>& other) : slot(Cloning::Follow(other.slot)) {}

    Handle(const Handle& other) : slot(Cloning::Follow(other.slot)) {}
    Handle(Handle&&) noexcept = default;
    Handle& operator=(Handle other) noexcept {
        slot.swap(other.slot);
        return *this;
    }
    ~Handle() = default;

    explicit operator bool() const { return target() != nullptr; }
    /// Null when the target is missing.
    T* get() const;
    T& operator*() const;
    T* operator->() const { return &**this; }

    /// Handles whose targets are missing are equal.
    template <class U>
    bool operator==(const Handle<U>& other) const {
        return target() == other.target();
    }
    bool operator==(std::nullptr_t) const { return !target(); }
    /// Unlike `==`, distinguishes a destroyed target from other targets and from null.
    bool IsSameObject(const Handle& other) const { return slot == other.slot; }

private:
    template <class U>
    friend class Handle;

    static Referent::Slot SlotOf(const T* target);
    Referent* target() const { return slot ? *slot : nullptr; }

    Referent::Slot slot;
};

template <class T>
T* Handle<T>::get() const {
    if constexpr (std::derived_from<T, Referent>) {
        return static_cast<T*>(target());
    } else {
        return dynamic_cast<T*>(target());
    }
}

template <class T>
T& Handle<T>::operator*() const {
    T* const found = get();
    if (!found) throw std::logic_error("Handle: its target is missing");
    return *found;
}

template <class T>
Referent::Slot Handle<T>::SlotOf(const T* target) {
    const auto* referent = dynamic_cast<const Referent*>(target);
    return referent ? referent->slot : nullptr;
}

} // namespace Engine
