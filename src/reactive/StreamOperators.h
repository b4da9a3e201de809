#pragma once

#include "reactive/Derive.h"

#include <concepts>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

/// Streams made of other streams, which may send values or not:
///
///     Once(Where(door->opened, [this] { return armed; }))->Listen([this] { Ring(); }).AddTo(connections);
///
/// Each listener of the result listens to the sources for itself, with its own priority.
namespace Quillmoss {

/// Sends what `map` makes of each value.
template <StreamPointer S, std::invocable<const StreamValue<S>&> F>
auto Map(const S& stream, F map) {
    using T = StreamValue<S>;
    using Result = std::decay_t<std::invoke_result_t<const F&, const T&>>;
    return DeriveStream<Result>([stream, map](const Reaction<Result>& reaction, Priority p) {
        return stream->Listen([map, reaction](const T& value) { reaction(map(value)); }, p);
    });
}

/// Passes on the events for which `condition` is true as they come. It may take the value.
template <StreamPointer S, class F>
auto Where(const S& stream, F condition) {
    using T = StreamValue<S>;
    const SharedStream<T> source = stream;
    return DeriveStream<T>([source, condition](const Reaction<T>& reaction, Priority p) {
        const auto pass = [condition, reaction](const auto&... value) -> void {
            if constexpr (std::predicate<const F&, decltype(value)...>) {
                if (condition(value...)) reaction(value...);
            } else {
                if (condition()) reaction(value...);
            }
        };
        return source->Listen(pass, p);
    });
}

/// Passes on the pointers to a T: `Only<Medkit>(picked)`, where `picked` sends pointers to items.
template <class T, StreamPointer S>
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

/// Leaves out the first `count` events. They are counted for all listeners together, so that two of them
/// miss half as many each.
template <StreamPointer S>
auto Skip(const S& stream, int count) {
    return Where(stream, [left = std::make_shared<int>(count)] {
        if (*left <= 0) return true;
        --*left;
        return false;
    });
}

/// Each listener hears one event, the first after it began to listen.
template <StreamPointer S>
auto Once(const S& stream) {
    struct Single final : SingleAssignmentDisposable {
        bool heard = false;
    };
    using T = StreamValue<S>;
    const SharedStream<T> source = stream;
    return DeriveStream<T>([source](const Reaction<T>& reaction, Priority p) {
        const auto single = MakeRef<Single>();
        const auto pass = [single, reaction](const auto&... value) -> void {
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

/// Passes on the events of all these streams: `MergeWith(clicks, {swipes, keys})`.
template <StreamPointer S>
auto MergeWith(const S& stream, std::vector<SharedStream<StreamValue<S>>> others) {
    using T = StreamValue<S>;
    others.insert(others.begin(), stream);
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

/// Passes on the events of the stream that `streams` has sent last, which may be null.
template <StreamPointer S>
requires StreamPointer<StreamValue<S>>
auto Join(const S& streams) {
    using T = StreamValue<StreamValue<S>>;
    return DeriveStream<T>([streams](const Reaction<T>& reaction, Priority p) {
        const auto both = MakeRef<ListDisposable>(2);
        const auto inner = MakeRef<SingleAssignmentDisposable>();
        const auto follow = [=](const SharedStream<T>& next) {
            const Subscription followed = next ? next->Listen(reaction, p) : Subscription();
            inner->Dispose();
            if (both->IsDisposed())
                return followed.Dispose(); // and yet called by a delivery that was running
            inner->Disposable(followed);
        };
        both->Add(streams->Listen(follow, p));
        both->Add(inner);
        return both;
    });
}

/// Passes on the events of the stream that `selector` gives for the last value of `source`.
template <StreamPointer S, std::invocable<const StreamValue<S>&> F>
auto SelectMany(const S& source, F selector) {
    return Join(Map(source, std::move(selector)));
}
/// Passes on the events of `other` from the first value of `source` on.
template <StreamPointer S, StreamPointer Other>
auto SelectMany(const S& source, const Other& other) {
    return SelectMany(source, [other](const StreamValue<S>&) { return other; });
}
/// Sends what `result` makes of the last value of `source` and each value of the stream that `selector` gives
/// for it.
template <StreamPointer S, std::invocable<const StreamValue<S>&> F, class G>
auto SelectMany(const S& source, F selector, G result) {
    return SelectMany(source, [selector, result](const StreamValue<S>& outer) {
        return Map(selector(outer), [result, outer](const auto& value) { return result(outer, value); });
    });
}

/// Hears each event after those who simply `Listen`.
template <StreamPointer S>
Subscription LateListen(const S& stream, const Reaction<StreamValue<S>>& reaction) {
    return SharedStream<StreamValue<S>>(stream)->Listen(reaction, Priority::Post);
}

/// Gives each value to the last one of `reactions`, as they stand then.
template <StreamPointer S>
Subscription
ListenQueue(const S& stream, std::shared_ptr<const std::vector<Reaction<StreamValue<S>>>> reactions) {
    const auto pass = [reactions = std::move(reactions)](const auto&... value) -> void {
        if (!reactions->empty()) reactions->back()(value...);
    };
    return SharedStream<StreamValue<S>>(stream)->Listen(pass);
}

} // namespace Quillmoss
