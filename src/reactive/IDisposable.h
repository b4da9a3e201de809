#pragma once

#include "reactive/detail/Pooled.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <utility>

namespace Quillmoss {

/// A reference-counted object that can be disposed. It lives as long as a `Ref` or `Subscription` holds it.
class IDisposable : public Pooled {
public:
    IDisposable() = default;
    IDisposable(const IDisposable&) = delete;
    IDisposable& operator=(const IDisposable&) = delete;
    virtual ~IDisposable() = default;

    virtual void Dispose() = 0;
    /// Disposes, and guarantees that the listener is never called again, not even by a running delivery.
    virtual void Silence() { Dispose(); }
    /// Whether the listener may still be called. A running delivery may call a disposed one.
    virtual bool isHeard() const { return false; }
    /// Whether disposing would never have an effect again, so that an owner may forget this object.
    virtual bool isFinished() const { return false; }

protected:
    void Retain() { ++refs; }
    void Release() {
        if (--refs == 0) Free();
    }

private:
    void Free();

    template <class T>
    friend class Ref;
    std::uint32_t refs = 0;
};

/// Shares an IDisposable within one thread. Counts without atomics, which is what makes subscribing cheap.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    explicit Ref(T* target) : object(target) {
        if (object) static_cast<IDisposable*>(object)->Retain();
    }
    Ref(const Ref& other) : Ref(other.object) {}
    Ref(Ref&& other) noexcept : object(std::exchange(other.object, nullptr)) {}
    template <std::derived_from<T> D>
    Ref(const Ref<D>& other) : Ref(other.get()) {}
    Ref& operator=(Ref other) noexcept {
        std::swap(object, other.object);
        return *this;
    }
    ~Ref() {
        if (object) static_cast<IDisposable*>(object)->Release();
    }

    T* get() const { return object; }
    T* operator->() const { return object; }
    T& operator*() const { return *object; }
    explicit operator bool() const { return object != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.object == b.object; }

private:
    T* object = nullptr;
};

template <class T, class... Arguments>
Ref<T> MakeRef(Arguments&&... arguments) {
    return Ref<T>(new T(std::forward<Arguments>(arguments)...));
}

} // namespace Quillmoss
