#pragma once

#include "reactive/detail/SubscribeFunction.h"
#include "reactive/streams/IStream.h"

#include <utility>

namespace Quillmoss {

/// A stream without listeners of its own: to listen to it is to call its subscribe function. All operators
/// that derive a stream return one.
template <class T>
class AnonymousStream final : public IStream<T> {
public:
    explicit AnonymousStream(SubscribeFunction<T> subscribe) : listen(std::move(subscribe)) {}

private:
    Subscription Subscribe(const ReactionBase& observer, Priority p) override { return listen(observer, p); }

    SubscribeFunction<T> listen;
};

class AnonymousEmptyStream final : public IEmptyStream {
public:
    explicit AnonymousEmptyStream(SubscribeFunction<void> subscribe) : listen(std::move(subscribe)) {}

private:
    Subscription Subscribe(const ReactionBase& observer, Priority p) override { return listen(observer, p); }

    SubscribeFunction<void> listen;
};

} // namespace Quillmoss
