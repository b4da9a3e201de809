#pragma once

#include "reactive/detail/Reaction.h"

#include <concepts>
#include <utility>

namespace Quillmoss {

/// What listening returns. Disposing it ends that one subscription, and does nothing when that has ended
/// already or the source is gone. Dropping it ends nothing: leave it to an owner by `AddTo`.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    template <std::derived_from<IDisposable> D>
    Subscription(const Ref<D>& disposable) : subject(disposable) {}
    /// `made` as what `heard` subscribed with.
    Subscription(Subscription made, Listener* heard) : subject(std::move(made.subject)), listener(heard) {}
    /// For sources that have nothing to tell.
    static Subscription ToNothing();

    void Dispose() const {
        if (subject) subject->Dispose();
    }
    /// Disposes it, and keeps even a delivery that is running from calling the listener again.
    void Silence() const;

    /// Leaves the subscription to an owner: `level->Bind(Show).AddTo(connections)`.
    const Subscription& AddTo(IConnectionCollector& collector) const;

    bool isHeard() const { return (listener && listener->isHeard()) || (subject && subject->isHeard()); }

    explicit operator bool() const { return static_cast<bool>(subject); }
    friend bool operator==(const Subscription& a, const Subscription& b) { return a.subject == b.subject; }

private:
    Ref<IDisposable> subject;
    Ref<Listener> listener;
};

} // namespace Quillmoss
