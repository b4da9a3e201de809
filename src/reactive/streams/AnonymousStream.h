/*
 * Builds streams out of a subscribe function. `Listen` ends in `Subscribe`, which hands the
 * reaction and the priority to that function, so the stream has no list of listeners itself.
 */
#pragma once

#include "engine/core/Lifetime.h"
#include "reactive/detail/SubscribeFunction.h"
#include "reactive/streams/IStream.h"

#include <utility>

namespace Quillmoss {

/// A stream that forwards each subscription to a function. All operators that derive a stream return one.
template <class T>
class AnonymousStream final : public IStream<T> {
public:
    explicit AnonymousStream(SubscribeFunction<T> subscribe) : listen(std::move(subscribe)) {}

private:
    std::shared_ptr<void> Life() override { return lifetime.token(); }
    Subscription Subscribe(const ReactionBase& observer, Priority p) override { return listen(observer, p); }

    // Runs once per subscription: what it captures is shared by all listeners, like the count in
    // `Skip`, while what it creates, like `Single` in `Once`, belongs to one.
    SubscribeFunction<T> listen;
    Engine::Lifetime lifetime;
};

class AnonymousEmptyStream final : public IEmptyStream {
public:
    explicit AnonymousEmptyStream(SubscribeFunction<void> subscribe) : listen(std::move(subscribe)) {}

private:
    std::shared_ptr<void> Life() override { return lifetime.token(); }
    Subscription Subscribe(const ReactionBase& observer, Priority p) override { return listen(observer, p); }

    SubscribeFunction<void> listen;
    Engine::Lifetime lifetime;
};

} // namespace Quillmoss
