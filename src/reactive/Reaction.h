#pragma once

#include "reactive/Listener.h"

#include <concepts>
#include <type_traits>

namespace Quillmoss {

/// Shares a listener, whatever it listens to.
class ReactionBase {
public:
    ReactionBase() = default;
    explicit ReactionBase(Listener* held) : listener(held) {
        if (listener) listener->Hold();
    }
    ReactionBase(const ReactionBase& other) : ReactionBase(other.listener) {}
    ReactionBase(ReactionBase&& other) noexcept : listener(std::exchange(other.listener, nullptr)) {}
    ReactionBase& operator=(ReactionBase other) noexcept {
        std::swap(listener, other.listener);
        return *this;
    }
    ~ReactionBase() {
        if (listener) listener->Drop();
    }

    explicit operator bool() const { return listener != nullptr; }
    Listener* get() const { return listener; }

protected:
    void Call(const void* value) const {
        const ReactionBase running(*this);
        if (listener) listener->Call(value);
    }

private:
    Listener* listener = nullptr;
};

template <class F, class... T>
concept Callable = std::invocable<F&, const T&...> && !std::derived_from<F, ReactionBase>;

/// What is done with each value of T. Made from any callable that takes the value, or nothing; its copies
/// share the callable.
template <class T>
class Reaction : public ReactionBase {
public:
    Reaction() = default;
    template <Callable<T> F>
    Reaction(F function) : ReactionBase(new ListenerOf<F, T>(std::move(function))) {}
    template <Callable F>
    requires(!Callable<F, T>) Reaction(F function) : ReactionBase(new ListenerOf<F>(std::move(function))) {}
    explicit Reaction(const ReactionBase& untyped) : ReactionBase(untyped) {}

    void operator()(const T& value) const { Call(&value); }
};

/// An `Action`: what is done at each event, whatever value it carries.
template <>
class Reaction<void> : public ReactionBase {
public:
    Reaction() = default;
    template <Callable F>
    Reaction(F function) : ReactionBase(new ListenerOf<F>(std::move(function))) {}
    explicit Reaction(const ReactionBase& untyped) : ReactionBase(untyped) {}

    void operator()() const { Call(nullptr); }
};

} // namespace Quillmoss
