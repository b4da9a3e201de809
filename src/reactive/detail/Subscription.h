#pragma once

#include "reactive/detail/Reaction.h"

#include <concepts>
#include <utility>

namespace Quillmoss {

/// The result of listening. `Dispose` unsubscribes, and is harmless when repeated or after the source is
/// destroyed. Dropping the handle doesn't unsubscribe: give it to an owner with `AddTo`.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    template <std::derived_from<IDisposable> D>
    Subscription(const Ref<D>& disposable) : subject(disposable) {}
    /// Pairs a source's subscription with the caller's listener.
    Subscription(Subscription made, Listener* heard) : subject(std::move(made.subject)), listener(heard) {}
    /// For sources that never notify.
    static Subscription ToNothing();

    void Dispose() const {
        if (subject) subject->Dispose();
    }
    /// Disposes, and prevents even a running delivery from calling the listener again.
    void Silence() const;

    /// Gives the subscription to an owner: `level->Bind(Show).AddTo(connections)`.
    const Subscription& AddTo(IConnectionCollector& collector) const;

    bool isHeard() const { return (listener && listener->isHeard()) || (subject && subject->isHeard()); }
    bool isFinished() const { return !subject || (subject->isFinished() && !isHeard()); }

    explicit operator bool() const { return static_cast<bool>(subject); }
    friend bool operator==(const Subscription& a, const Subscription& b) { return a.subject == b.subject; }

private:
    Ref<IDisposable> subject;
    Ref<Listener> listener;
};

} // namespace Quillmoss
