#pragma once

#include "reactive/detail/Parents.h"

#include <concepts>
#include <tuple>
#include <utility>

namespace Quillmoss {

/// A type-erased function that computes a cell's value.
class ValueFunctionBase {
public:
    /// Assigns the result to `value`. Does nothing without a callable.
    void operator()(const Parents& parents, void* value) const {
        const Call call{parents, value};
        callable.Call(&call);
    }

protected:
    struct Call {
        const Parents& parents;
        void* value;
    };

    ReactionBase callable;
};

/// Any callable that returns a T. Unlike a std::function it costs the compiler little more than the callable.
template <class T>
class ValueFunction : public ValueFunctionBase {
public:
    ValueFunction() = default;
    template <std::invocable F>
    ValueFunction(F function) : ValueFunction(Of(std::move(function))) {}

    /// For a callable that is given the values of the first parents, which hold these types.
    template <class... Inputs, class F>
    static ValueFunction Of(F function) {
        ValueFunction made;
        made.callable = HoldCallable(std::move(function), [](void* held, const void* arguments) {
            const Call& call = *static_cast<const Call*>(arguments);
            *static_cast<T*>(call.value) =
                std::apply(*static_cast<F*>(held), call.parents.template Values<Inputs...>());
        });
        return made;
    }
};

} // namespace Quillmoss
