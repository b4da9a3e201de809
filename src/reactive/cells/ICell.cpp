#include "reactive/cells/ICell.h"

#include <utility>

namespace Quillmoss {

/// A stack marker for the initial call of a reaction, which detects that the call destroys the cell.
struct ICell<>::FirstCall {
    explicit FirstCall(const ICell& source) : cell(&source), outer(std::exchange(source.firstCall, this)) {}
    ~FirstCall() {
        if (cell) cell->firstCall = outer;
    }

    const ICell* cell;
    FirstCall* const outer;
};

ICell<>::~ICell() {
    for (; firstCall; firstCall = firstCall->outer) firstCall->cell = nullptr;
}

bool ICell<>::Call(const ReactionBase& reaction, const void* value) const {
    const FirstCall call(*this);
    reaction.Call(value);
    return call.cell != nullptr;
}

Subscription ICell<>::NewSubscription(ReactionBase reaction, Priority priority, const void* value) const {
    if (value && !Call(reaction, value)) return Subscription::ToNothing();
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
