#pragma once

#include "reactive/detail/Subscription.h"

#include <concepts>
#include <utility>

namespace Quillmoss {

/// A type-erased function that subscribes to a derived cell or stream.
class SubscribeFunctionBase {
public:
    explicit operator bool() const { return static_cast<bool>(callable); }
    Subscription operator()(const ReactionBase& reaction, Priority priority) const;

protected:
    struct Call {
        const ReactionBase& reaction;
        Priority priority;
        Subscription& result;
    };

    ReactionBase callable;
};

/// Any callable that is given a `Reaction<T>` and a `Priority`, and returns a `Subscription`. Unlike a
/// std::function it costs the compiler little more than the callable.
template <class T>
class SubscribeFunction : public SubscribeFunctionBase {
public:
    SubscribeFunction() = default;
    explicit SubscribeFunction(SubscribeFunctionBase untyped) : SubscribeFunctionBase(std::move(untyped)) {}
    template <std::invocable<const Reaction<T>&, Priority> F>
    SubscribeFunction(F function) {
        callable = HoldCallable(std::move(function), [](void* held, const void* arguments) {
            const Call& call = *static_cast<const Call*>(arguments);
            call.result = (*static_cast<F*>(held))(Reaction<T>(call.reaction), call.priority);
        });
    }
};

} // namespace Quillmoss
