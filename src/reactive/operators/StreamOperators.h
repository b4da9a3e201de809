#pragma once

#include "reactive/detail/Relay.h"

#include <concepts>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

/// Streams made of other streams:
///
///     Once(Where(door.opened, [this] { return armed; }))->Listen([this] { Ring(); }).AddTo(connections);
///
/// Each listener of the result subscribes to the sources separately, with its own priority. The functions
/// given here may ignore the event's value.
namespace Quillmoss {

/// Sends the result of `map` for each event.
template <AnyStream S, ReactsTo<StreamValue<S>> F>
auto Map(const S& stream, F map) {
    using Value = std::conditional_t<std::is_void_v<StreamValue<S>>, Nothing, StreamValue<S>>;
    using T = std::decay_t<decltype(CallWith(std::as_const(map), std::declval<const Value&>()))>;
    return Relay<T>(stream, [map = std::move(map)](const Reaction<T>& reaction, const auto&... value) {
        reaction(CallWith(map, value...));
    });
}

/// Forwards the events for which `condition` is true when they are sent.
template <AnyStream S, ReactsTo<StreamValue<S>> F>
auto Where(const S& stream, F condition) {
    using T = StreamValue<S>;
    return Relay<T>(
        stream, [condition = std::move(condition)](const Reaction<T>& reaction, const auto&... value) {
            if (CallWith(condition, value...)) reaction(value...);
        });
}

/// Passes on the pointers to a T: `Only<MedKit>(picked)`, where `picked` sends pointers to items.
template <class T, AnyStream S>
auto Only(const S& stream) {
    const auto cast = [](const auto& object) {
        if constexpr (std::is_pointer_v<StreamValue<S>>) {
            return dynamic_cast<T*>(object);
        } else {
            return std::dynamic_pointer_cast<T>(object);
        }
    };
    return Where(Map(stream, cast), [](const auto& object) { return object != nullptr; });
}

/// Skips the first `count` events. All listeners share the count, so two listeners miss half as many each.
template <AnyStream S>
auto Skip(const S& stream, int count) {
    return Where(stream, [left = std::make_shared<int>(count)] {
        if (*left <= 0) return true;
        --*left;
        return false;
    });
}

/// Each listener receives only the first event after it subscribed.
template <AnyStream S>
auto Once(const S& stream) {
    struct Single final : SingleAssignmentDisposable {
        bool isFinished() const override { return Disposable().isFinished(); }
        bool heard = false;
    };
    using T = StreamValue<S>;
    return DeriveStream<T>([source = Shared(stream)](const Reaction<T>& reaction, Priority p) {
        const auto single = MakeRef<Single>();
        const auto pass = [single, reaction](const auto&... value) {
            if (std::exchange(single->heard, true)) return; // the reaction made the source send again
            try {
                reaction(value...);
            } catch (...) {
                single->heard = false;
                throw;
            }
            single->Dispose();
        };
        single->Disposable(source->Listen(pass, p));
        if (single->heard) single->Dispose(); // the source has sent from inside `Listen`
        return single;
    });
}

/// Passes on the events of all these streams.
template <AnyStream S>
auto MergeWith(const S& stream, std::vector<SharedStream<StreamValue<S>>> others) {
    using T = StreamValue<S>;
    others.insert(others.begin(), Shared(stream));
    return DeriveStream<T>([sources = std::move(others)](const Reaction<T>& reaction, Priority p) {
        const auto all = MakeRef<ListDisposable>(sources.size());
        try {
            for (const auto& source : sources) {
                if (const Subscription subscription = source->Listen(reaction, p)) all->Add(subscription);
            }
        } catch (...) {
            all->Dispose();
            throw;
        }
        return all;
    });
}

template <AnyStream S, AnyStream... Others>
auto MergeWith(const S& stream, const Others&... others) {
    return MergeWith(stream, std::vector<SharedStream<StreamValue<S>>>{Shared(others)...});
}

/// Listens at the priority `Post`.
template <AnyStream S>
Subscription LateListen(const S& stream, const Reaction<StreamValue<S>>& reaction) {
    return Shared(stream)->Listen(reaction, Priority::Post);
}

/// Passes each event to the reaction that is last in `reactions` at that time.
template <AnyStream S>
Subscription
ListenQueue(const S& stream, std::shared_ptr<const std::vector<Reaction<StreamValue<S>>>> reactions) {
    const auto pass = [reactions = std::move(reactions)](const auto&... value) {
        if (!reactions->empty()) reactions->back()(value...);
    };
    return Shared(stream)->Listen(pass);
}

} // namespace Quillmoss
