/*
 * Unshares a reaction before a source gets it, because the listener itself stores one `priority`
 * and one `reactor`.
 */
#include "reactive/streams/IStream.h"

namespace Quillmoss {

Subscription IEmptyStream::NewSubscription(ReactionBase reaction, Priority priority) const {
    reaction.Unshare();
    return {const_cast<IEmptyStream*>(this)->Subscribe(reaction, priority), reaction.get()};
}

} // namespace Quillmoss
