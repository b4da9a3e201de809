#pragma once

#include "reactive/detail/Listener.h"

#include <concepts>
#include <functional>
#include <tuple>
#include <type_traits>
#include <utility>

namespace Quillmoss {

/// A type-erased shared reference to a listener.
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

    /// Wraps a shared listener in a new one, so that a subscription can be disposed independently.
    void Unshare();

    /// Keeps the callable alive during the call, even if the call destroys this object.
    void Call(const void* value) const {
        const ReactionBase running(*this);
        if (listener) listener->Call(value);
    }

private:
    Listener* listener = nullptr;
};

template <class F, class T>
inline constexpr bool TakesParts = false;
template <class F, class... T>
inline constexpr bool TakesParts<F, std::tuple<T...>> = std::invocable<F&, const T&...>;

/// Callables that take a value of T, or its parts when it is a tuple, or nothing.
template <class F, class T>
concept ReactsTo = !std::derived_from<F, ReactionBase> &&
    (std::invocable<F&, const T&> || std::invocable<F&> || TakesParts<F, T>);

/// Calls such a callable with the arguments that it takes.
template <class F>
decltype(auto) CallWith(F& function) {
    return function();
}
template <class F, class T>
decltype(auto) CallWith(F& function, const T& value) {
    if constexpr (std::invocable<F&, const T&>) {
        return std::invoke(function, value);
    } else if constexpr (std::invocable<F&>) {
        return function();
    } else {
        return std::apply(function, value);
    }
}

/// Holds a callable, which `call` knows how to call.
template <class F>
ReactionBase HoldCallable(F&& callable, Listener::Function call) {
    static_assert(!std::is_reference_v<F> && alignof(F) <= alignof(Listener));
    Listener::Destructor destroy = nullptr;
    if constexpr (!std::is_trivially_destructible_v<F>) {
        destroy = [](void* held) { static_cast<F*>(held)->~F(); };
    }
    Listener* const listener = Listener::Make(sizeof(F), call, destroy);
    new (listener->callable()) F(std::move(callable));
    return ReactionBase(listener);
}

/// Calls a callable with each value of T, or without arguments if T is void.
template <class T, class F>
ReactionBase MakeReaction(F&& function) {
    return HoldCallable(std::move(function), [](void* held, [[maybe_unused]] const void* value) {
        F& callable = *static_cast<F*>(held);
        if constexpr (std::is_void_v<T>) {
            callable();
        } else {
            CallWith(callable, *static_cast<const T*>(value));
        }
    });
}

/// An `Action`: a callback that ignores the event's value.
template <>
class Reaction<void> : public ReactionBase {
public:
    Reaction() = default;
    template <std::invocable F>
    requires(!std::derived_from<F, ReactionBase>) Reaction(F function)
        : ReactionBase(MakeReaction<void>(std::move(function))) {}
    explicit Reaction(const ReactionBase& untyped) : ReactionBase(untyped) {}

    void operator()() const { Call(nullptr); }
};

/// A callback that takes a value. Copies share the callable.
template <class T>
class Reaction : public ReactionBase {
public:
    Reaction() = default;
    template <ReactsTo<T> F>
    Reaction(F function) : ReactionBase(MakeReaction<T>(std::move(function))) {}
    Reaction(const Action& action) : ReactionBase(action) {}
    explicit Reaction(const ReactionBase& untyped) : ReactionBase(untyped) {}

    void operator()(const T& value) const { Call(&value); }
};

} // namespace Quillmoss
