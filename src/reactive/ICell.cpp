/*
 * Detaches calls from a dying cell and makes subscriptions from untyped reactions.
 */
#include "reactive/ICell.h"

namespace Quillmoss {

ICell<>::~ICell() {
    // Clears the whole `outer` chain, so that no call keeps a pointer to the destroyed cell.
    for (; firstCall; firstCall = firstCall->outer) firstCall->cell = nullptr;
}

Subscription ICell<>::NewSubscription(ReactionBase reaction, Priority priority) const {
    reaction.Unshare();
    return {const_cast<ICell*>(this)->SubscribeUpdates(reaction, priority), reaction.get()};
}

Subscription ICell<>::NewGraphSubscription(ReactionBase reaction, Priority priority) const {
    reaction.Unshare();
    return {const_cast<ICell*>(this)->SubscribeGraphUpdates(reaction, priority), reaction.get()};
}

} // namespace Quillmoss
