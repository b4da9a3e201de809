/*
 * Subscribes an untyped reaction; Unshare comes first, so source and Subscription get the same
 * listener.
 */
#include "reactive/IStream.h"

namespace Quillmoss {

Subscription IEmptyStream::NewSubscription(ReactionBase reaction, Priority priority) {
    reaction.Unshare();
    return {Subscribe(reaction, priority), reaction.get()};
}

} // namespace Quillmoss
