/*
 * Silences both parts of a handle, or passes it to an owner.
 */
#include "reactive/detail/Subscription.h"

#include "reactive/ConnectionCollector.h"
#include "reactive/Disposables.h"

namespace Quillmoss {

// Has a subject, so it tests true, unlike a default handle.
Subscription Subscription::ToNothing() { return MakeRef<EmptyDisposable>(); }

void Subscription::Silence() const {
    // `ToNothing` leaves `listener` null, a default handle both.
    if (listener) listener->Silence();
    if (subject) subject->Silence();
}

const Subscription& Subscription::AddTo(IConnectionCollector& collector) const {
    collector.Collect(*this);
    return *this;
}

} // namespace Quillmoss
