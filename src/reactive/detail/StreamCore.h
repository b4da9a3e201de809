#pragma once

#include "reactive/Transaction.h"
#include "reactive/streams/Reactor.h"

#include <memory>

namespace Quillmoss {

class IEmptyStream;

/// What a stream does whatever its events carry, so that this is compiled once.
class StreamCore : public Reactor {
public:
    StreamCore() = default;
    ~StreamCore();

    /// `hold` copies the event if a transaction delivers it later.
    void Send(const void* event, HeldValue (*hold)(const void* event));
    Subscription Listen(const ReactionBase& reaction, Priority priority);
    void Dispose();

    /// Ends the input, and calls the reaction at each event of this one.
    void Follow(const IEmptyStream& input, const ReactionBase& reaction);
    void EndInput();

    /// Owns nothing, and ends with the stream.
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
