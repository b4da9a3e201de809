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

    /// Calls all listeners before it returns. Also ends the input, if there is one.
    void Send(T... values) {
        const Event event(std::move(values)...);
        core.Send(&event, HeldCopy<Event>);
    }

    /// Passes on all that `stream` sends, until something is sent here by hand.
    void SetInputStream(IStream<T...>& stream) {
        core.Follow(stream, Reaction<Event>([this](const Event& event) { core.React(&event); }));
    }
    void ClearInputStream() { core.EndInput(); }

    /// For those who may outlive the stream, wherever it lies.
    std::weak_ptr<Stream> AsWeak() { return std::shared_ptr<Stream>(core.Life(), this); }

    /// Nobody hears anything from it any more. To send or to listen is an error from now on.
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
    /// Passes on the next event of `stream`, and that one only.
    void SetInputStream(IEmptyStream& stream) {
        core.Follow(stream, Action([this] { Send(); }));
    }

private:
    friend class CellCore;
    friend class Parents;

    /// Sends even in a transaction. False when a listener has destroyed the stream.
    bool SendNow() {
        const Nothing event;
        return core.React(&event);
    }
};

/// Lets go of all its listeners after each event.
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
