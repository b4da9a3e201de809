#pragma once

#include "reactive/ConnectionCollector.h"
#include "reactive/IStream.h"
#include "reactive/Reactor.h"
#include "reactive/Transaction.h"

#include <memory>
#include <stdexcept>
#include <utility>
#include <vector>

namespace Quillmoss {

/// What all streams are that somebody sends on. `Send` calls all listeners before it returns.
template <class T, class Interface = IStream<T>>
class SentStream : public Interface {
public:
    SentStream() = default;
    SentStream(const SentStream&) = delete;
    SentStream& operator=(const SentStream&) = delete;

    /// Also ends the input, if there is one.
    void Send(T value);

    /// Passes on all that `stream` sends, until something is sent here by hand.
    void SetInputStream(IStream<T>& stream) {
        ClearInputStream();
        stream.Listen([this](const T& value) { observer.React(value); }).AddTo(GetExtras().input);
    }
    void ClearInputStream() {
        if (extras) extras->input.Dispose();
    }

    /// For those who may outlive the stream, wherever it lies.
    std::weak_ptr<SentStream> AsWeak() {
        auto& self = GetExtras().self;
        if (!self) self = {this, [](SentStream*) {}};
        return self;
    }

    /// Nobody hears anything from it any more. To send or to listen is an error from now on.
    void Dispose() {
        disposed = true;
        observer.Clear();
        extras = nullptr;
    }

protected:
    struct Extras;
    Extras& GetExtras() {
        if (!extras) extras = std::make_unique<Extras>(*this);
        return *extras;
    }

    bool autoDisconnectAfterEvent = false;

private:
    template <class>
    friend class Cell;
    friend class Parents;

    Subscription Subscribe(const ReactionBase& reaction, Priority priority) override {
        if (disposed) throw std::logic_error("a disposed stream can't be listened to");
        return observer.AddReaction(Reaction<T>(reaction), priority);
    }
    /// Whether a transaction took the value.
    bool Withhold(const T& value);

    bool disposed = false;
    Reactor<T> observer;
    std::unique_ptr<Extras> extras;
};

/// What few streams need: an input, a pointer that tells whether they live, and the values that a
/// transaction holds back.
template <class T, class Interface>
struct SentStream<T, Interface>::Extras final : ITransactionable {
    explicit Extras(SentStream& owner) : stream(owner) {}
    ~Extras() {
        if (!held.empty()) Transaction::Forget(*this);
    }

    void Unpack(int priority) override {
        for (const T& value : held) stream.observer.TransactionUnpackReact(value, priority);
    }
    void TransactionIterationFinished() override { held.clear(); }
    void Discard() override { held.clear(); }

    SentStream& stream;
    ConnectionCollector input;
    std::shared_ptr<SentStream> self; ///< owns nothing
    std::vector<T> held;
};

template <class T, class Interface>
void SentStream<T, Interface>::Send(T value) {
    ClearInputStream();
    if (disposed) throw std::logic_error("a disposed stream can't send");
    if (Transaction::isRunning() && Withhold(value)) return;
    const bool once = autoDisconnectAfterEvent;
    if (observer.React(value) && once) observer.Clear();
}

template <class T, class Interface>
bool SentStream<T, Interface>::Withhold(const T& value) {
    if (Transaction::performing()) {
        for (int priority = 0; priority < PriorityCount; ++priority) {
            observer.TransactionUnpackReact(value, priority);
        }
        return true;
    }
    if (!Transaction::hold()) return false;
    GetExtras().held.push_back(value);
    Transaction::RegisterPackedReaction(*extras);
    return true;
}

/// A stream of events that carry a value.
template <class T>
class Stream<T> : public SentStream<T> {};

/// A stream of events that carry several values.
template <class T1, class T2, class... More>
class Stream<T1, T2, More...> : public SentStream<std::tuple<T1, T2, More...>, IStream<T1, T2, More...>> {
public:
    void Send(T1 value1, T2 value2, More... more) {
        SentStream<std::tuple<T1, T2, More...>, IStream<T1, T2, More...>>::Send(
            {std::move(value1), std::move(value2), std::move(more)...});
    }
};

/// What an event without a value carries.
struct Nothing {};

class EmptyStream : public Stream<Nothing> {
public:
    void Send() { Stream::Send({}); }
    /// Passes on the next event of `stream`, and that one only.
    void SetInputStream(IEmptyStream& stream) {
        ClearInputStream();
        stream.Listen([this] { Send(); }).AddTo(GetExtras().input);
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
