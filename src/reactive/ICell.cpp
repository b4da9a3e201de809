#include "reactive/ICell.h"

namespace Quillmoss {

ICell<>::~ICell() {
    for (; firstCall; firstCall = firstCall->outer) firstCall->cell = nullptr;
}

Subscription ICell<>::NewSubscription(ReactionBase reaction, Priority priority) {
    reaction.Unshare();
    return {SubscribeUpdates(reaction, priority), reaction.get()};
}

Subscription ICell<>::NewGraphSubscription(ReactionBase reaction, Priority priority) {
    reaction.Unshare();
    return {SubscribeGraphUpdates(reaction, priority), reaction.get()};
}

} // namespace Quillmoss
