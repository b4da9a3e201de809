#pragma once

#include "reactive/ConnectionCollector.h"
#include "reactive/IStream.h"
#include "reactive/Reactor.h"

#include <memory>
#include <stdexcept>
#include <utility>

namespace Quillmoss {

/// A stream that somebody sends on. `Send` calls all listeners before it returns.
template <class T>
class Stream<T> : public IStream<T> {
public:
    /// Also ends the input, if there is one.
    void Send(T value) {
        if (input) input->Dispose();
        if (disposed) throw std::logic_error("a disposed stream can't send");
        const bool once = autoDisconnectAfterEvent;
        if (observer.React(value) && once) observer.Clear();
    }

    /// Passes on all that `stream` sends, until something is sent here by hand.
    void SetInputStream(IStream<T>& stream) {
        ClearInputStream();
        stream.Listen([this](const T& value) { observer.React(value); }).AddTo(Input());
    }
    void ClearInputStream() {
        if (input) input->Dispose();
    }

    /// Nobody hears anything from it any more; to send or listen is an error from now on.
    void Dispose() {
        disposed = true;
        observer.Clear();
        ClearInputStream();
    }

protected:
    ConnectionCollector& Input() {
        if (!input) input = std::make_unique<ConnectionCollector>();
        return *input;
    }

    bool autoDisconnectAfterEvent = false;

private:
    template <class>
    friend class Cell;

    Subscription Subscribe(const ReactionBase& reaction, Priority priority) override {
        if (disposed) throw std::logic_error("a disposed stream can't be listened to");
        return observer.AddReaction(Reaction<T>(reaction), priority);
    }

    bool disposed = false;
    Reactor<T> observer;
    std::unique_ptr<ConnectionCollector> input;
};

/// What an event without a value carries.
struct Nothing {};

class EmptyStream : public Stream<Nothing> {
public:
    void Send() { Stream::Send({}); }
    /// Passes on the next event of `stream`, and that one only.
    void SetInputStream(IEmptyStream& stream) {
        ClearInputStream();
        stream.Listen([this] { Send(); }).AddTo(Input());
    }
};

/// Lets go of all its listeners after each event.
template <class T>
class OnceStream : public Stream<T> {
public:
    OnceStream() { this->autoDisconnectAfterEvent = true; }
};

class OnceEmptyStream : public EmptyStream {
public:
    OnceEmptyStream() { autoDisconnectAfterEvent = true; }
};

} // namespace Quillmoss
