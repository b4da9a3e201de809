#pragma once

#include "reactive/detail/Subscription.h"

#include <memory>
#include <tuple>
#include <utility>

namespace Quillmoss {

/// A source of events. Listeners receive the events that are sent after they subscribed.
class IEmptyStream {
public:
    virtual ~IEmptyStream() = default;

    Subscription Listen(Action action, Priority priority = Priority::Normal) const {
        return NewSubscription(std::move(action), priority);
    }

    /// A non-owning pointer whose weak references expire with the stream.
    virtual std::shared_ptr<void> Life() = 0;

protected:
    friend class StreamCore;

    /// The reaction must not be shared with another subscription.
    virtual Subscription Subscribe(const ReactionBase& reaction, Priority priority) = 0;
    Subscription NewSubscription(ReactionBase reaction, Priority priority) const;
};

/// A source of events that carry a value. The value is valid only during the listener's call.
template <class T>
class IStream<T> : public IEmptyStream {
public:
    using Event = T;

    Subscription Listen(Reaction<T> reaction, Priority priority = Priority::Normal) const {
        return this->NewSubscription(std::move(reaction), priority);
    }
};

/// A source of events that carry several values: `hits->Listen([](Player* by, Player* on) { … })`.
template <class T1, class T2, class... More>
class IStream<T1, T2, More...> : public IStream<std::tuple<T1, T2, More...>> {};

} // namespace Quillmoss
