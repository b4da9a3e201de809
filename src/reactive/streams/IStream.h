#pragma once

#include "reactive/detail/Subscription.h"

#include <tuple>
#include <utility>

namespace Quillmoss {

/// A source of events. Listeners hear those that come after they subscribed.
class IEmptyStream {
public:
    virtual ~IEmptyStream() = default;

    Subscription Listen(Action action, Priority priority = Priority::Normal) const {
        return NewSubscription(std::move(action), priority);
    }

protected:
    friend class StreamCore;

    /// Takes a reaction that nobody else uses.
    virtual Subscription Subscribe(const ReactionBase& reaction, Priority priority) = 0;
    Subscription NewSubscription(ReactionBase reaction, Priority priority) const;
};

/// A source of events that carry a value, which is lent to each listener for the time of the call.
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
