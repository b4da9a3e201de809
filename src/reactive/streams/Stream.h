#pragma once

#include "reactive/ConnectionCollector.h"
#include "reactive/detail/StreamCore.h"
#include "reactive/streams/IStream.h"

#include <memory>
#include <utility>

namespace Quillmoss {

/// A stream of events that carry one or several values, which its owner sends:
///
///     Stream<Player*, int> hits;
///     hits.Listen([](Player* by, int damage) { … }).AddTo(connections);
template <class... T>
class Stream : public IStream<T...> {
public:
    using typename IStream<T...>::Event;

    Stream() = default;
    Stream(const Stream&) = delete;
    Stream& operator=(const Stream&) = delete;

    /// Calls all listeners before it returns. Also disconnects the input, if there is one.
    void Send(T... values) {
        const Event event(std::move(values)...);
        core.Send(&event, HeldCopy<Event>);
    }

    /// Forwards the events of `stream`, until `Send` is called.
    void SetInputStream(IStream<T...>& stream) {
        core.Follow(stream, Reaction<Event>([this](const Event& event) { core.React(&event); }));
    }
    void ClearInputStream() { core.EndInput(); }

    /// A weak reference for objects that may outlive the stream.
    std::weak_ptr<Stream> AsWeak() { return std::shared_ptr<Stream>(Life(), this); }
    std::shared_ptr<void> Life() override { return core.Life(); }

    /// Drops all listeners. Sending or listening throws from now on.
    void Dispose() { core.Dispose(); }

protected:
    StreamCore core;

private:
    Subscription Subscribe(const ReactionBase& reaction, Priority priority) override {
        return core.Listen(reaction, priority);
    }
};

/// What an event without a value carries.
struct Nothing {};

class EmptyStream : public Stream<Nothing> {
public:
    ~EmptyStream() override;

    void Send() { Stream::Send({}); }
    /// Forwards only the next event of `stream`.
    void SetInputStream(IEmptyStream& stream) {
        core.Follow(stream, Action([this] { Send(); }));
    }

private:
    friend class CellCore;
    friend class Parents;

    /// Sends even in a transaction. Returns false if a listener has destroyed the stream.
    bool SendNow() {
        const Nothing event;
        return core.React(&event);
    }
};

/// Drops all its listeners after each event.
template <class T>
class OnceStream : public Stream<T> {
public:
    OnceStream() { this->core.autoDisconnectAfterEvent = true; }
};

class OnceEmptyStream : public EmptyStream {
public:
    OnceEmptyStream() { core.autoDisconnectAfterEvent = true; }
};

} // namespace Quillmoss
