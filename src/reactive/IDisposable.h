#pragma once

#include "reactive/detail/Pooled.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <utility>

namespace Quillmoss {

/// Something that can be ended. It lives as long as a `Ref` or a `Subscription` refers to it.
class IDisposable : public Pooled {
public:
    IDisposable() = default;
    IDisposable(const IDisposable&) = delete;
    IDisposable& operator=(const IDisposable&) = delete;
    virtual ~IDisposable() = default;

    virtual void Dispose() = 0;
    /// Disposes it, if that hasn't been done before, and makes sure that nobody calls what it stood for any
    /// more, not even a delivery that is running.
    virtual void Silence() { Dispose(); }
    /// Whether a delivery may still call what it stands for. It may be disposed, and the delivery running.
    virtual bool isHeard() const { return false; }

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
