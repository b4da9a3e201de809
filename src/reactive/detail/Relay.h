#pragma once

#include "reactive/detail/Derive.h"

#include <memory>
#include <type_traits>
#include <utility>

namespace Quillmoss {

/// An event on its way to one listener.
struct RelayedEvent {
    const ReactionBase& reaction;
    const void* value;
};

/// Listens to `source` for each listener. `relay` is called with RelayedEvents.
SubscribeFunctionBase RelayFrom(std::shared_ptr<const IEmptyStream> source, ReactionBase relay);

template <class T, AnyStream S>
SharedStream<T> RelayBy(ReactionBase relay, const S& stream) {
    return DeriveStream<T>(SubscribeFunction<T>(RelayFrom(Shared(stream), std::move(relay))));
}

/// Derives a stream by calling `relay` with the listener's reaction and the value of each event, if it has
/// one.
template <class T, AnyStream S, class F>
SharedStream<T> Relay(const S& stream, F relay) {
    const auto call = [](void* held, const void* event) {
        const auto& [reaction, value] = *static_cast<const RelayedEvent*>(event);
        F& callable = *static_cast<F*>(held);
        if constexpr (std::is_void_v<StreamValue<S>>) {
            callable(Reaction<T>(reaction));
        } else {
            callable(Reaction<T>(reaction), *static_cast<const StreamValue<S>*>(value));
        }
    };
    return RelayBy<T>(HoldCallable(std::move(relay), call), stream);
}

} // namespace Quillmoss
