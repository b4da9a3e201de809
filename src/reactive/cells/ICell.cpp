/*
 * Subscribes reactions to a cell, first calling them with a value if one is given. That call may
 * destroy the cell, so a LifeWatch, ended by the destructor, decides whether subscribing may go
 * on.
 */
#include "reactive/cells/ICell.h"

#include "reactive/detail/LifeWatch.h"

namespace Quillmoss {

ICell<>::~ICell() { LifeWatch::End(this); }

bool ICell<>::Call(const ReactionBase& reaction, const void* value) const {
    const LifeWatch life(this);
    reaction.Call(value);
    return !life.isOver();
}

Subscription ICell<>::NewSubscription(ReactionBase reaction, Priority priority, const void* value) const {
    if (value && !Call(reaction, value)) return Subscription::ToNothing();
    // The subscribe methods require a reaction of its own, and the Subscription must refer to that
    // same one, so this comes before both uses.
    reaction.Unshare();
    return {const_cast<ICell*>(this)->SubscribeUpdates(reaction, priority), reaction.get()};
}

Subscription
ICell<>::NewGraphSubscription(ReactionBase reaction, Priority priority, const void* value) const {
    if (value && !Call(reaction, value)) return Subscription::ToNothing();
    reaction.Unshare();
    return {const_cast<ICell*>(this)->SubscribeGraphUpdates(reaction, priority), reaction.get()};
}

} // namespace Quillmoss
