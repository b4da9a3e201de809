#pragma once

#include "reactive/Transaction.h"
#include "reactive/streams/Reactor.h"

#include <memory>

namespace Quillmoss {

class IEmptyStream;

/// The type-independent part of a stream, compiled once.
class StreamCore : public Reactor {
public:
    StreamCore() = default;
    ~StreamCore();

    /// `hold` copies the event if a transaction delivers it later.
    void Send(const void* event, HeldValue (*hold)(const void* event));
    Subscription Listen(const ReactionBase& reaction, Priority priority);
    void Dispose();

    /// Replaces the input, and calls the reaction at each event of the new one.
    void Follow(const IEmptyStream& input, const ReactionBase& reaction);
    void EndInput();

    /// A non-owning pointer whose weak references expire with the stream.
    std::shared_ptr<void> Life();

    bool autoDisconnectAfterEvent = false;

private:
    struct Extras;
    Extras& GetExtras();
    void SendInTransaction(HeldValue event);

    bool disposed = false;
    Extras* extras = nullptr; ///< owned
};

} // namespace Quillmoss
