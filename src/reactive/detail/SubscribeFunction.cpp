/*
 * Runs a type-erased subscribe call, whose handle comes back through a reference.
 */
#include "reactive/detail/SubscribeFunction.h"

namespace Quillmoss {

Subscription SubscribeFunctionBase::operator()(const ReactionBase& reaction, Priority priority) const {
    // Stays empty without a callable.
    Subscription result;
    const Call call{reaction, priority, result};
    callable.Call(&call);
    return result;
}

} // namespace Quillmoss
