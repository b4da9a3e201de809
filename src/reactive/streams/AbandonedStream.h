#pragma once

#include "reactive/Disposables.h"
#include "reactive/streams/IStream.h"

namespace Quillmoss {

/// A stream that never sends, in place of one that is missing.
template <class T = void>
class AbandonedStream final : public IStream<T> {
    Subscription Subscribe(const ReactionBase&, Priority) override { return Subscription::ToNothing(); }
};
template <>
class AbandonedStream<void> final : public IEmptyStream {
    Subscription Subscribe(const ReactionBase&, Priority) override { return Subscription::ToNothing(); }
};

} // namespace Quillmoss
