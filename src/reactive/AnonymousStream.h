#pragma once

#include "reactive/IStream.h"

#include <functional>
#include <memory>
#include <utility>

namespace Quillmoss {

/// A stream without listeners of its own: to listen to it is to call its subscribe function. All operators
/// that derive a stream return one.
template <class T>
class AnonymousStream final : public IStream<T> {
public:
    using SubscribeFunction = std::function<Subscription(const Reaction<T>& observer, Priority p)>;

    explicit AnonymousStream(SubscribeFunction subscribe) : listen(std::move(subscribe)) {}

private:
    Subscription Subscribe(const ReactionBase& observer, Priority p) override {
        return listen(Reaction<T>(observer), p);
    }

    SubscribeFunction listen;
};

class AnonymousEmptyStream final : public IEmptyStream {
public:
    using SubscribeFunction = std::function<Subscription(const Action& observer, Priority p)>;

    explicit AnonymousEmptyStream(SubscribeFunction subscribe) : listen(std::move(subscribe)) {}

private:
    Subscription Subscribe(const ReactionBase& observer, Priority p) override {
        return listen(Action(observer), p);
    }

    SubscribeFunction listen;
};

} // namespace Quillmoss
