/*
 * Null objects: a listener may subscribe but is neither kept nor called, and gets
 * `Subscription::ToNothing()`. The lifetime token is still the stream's own, so weak references
 * taken through `Life()` expire when the stream is destroyed.
 */
#pragma once

#include "engine/core/Lifetime.h"
#include "reactive/Disposables.h"
#include "reactive/streams/IStream.h"

namespace Quillmoss {

/// A stream that never sends, as a substitute for a missing one.
template <class T = void>
class AbandonedStream final : public IStream<T> {
    std::shared_ptr<void> Life() override { return lifetime.token(); }
    Subscription Subscribe(const ReactionBase&, Priority) override { return Subscription::ToNothing(); }
    Engine::Lifetime lifetime;
};
template <>
class AbandonedStream<void> final : public IEmptyStream {
    std::shared_ptr<void> Life() override { return lifetime.token(); }
    Subscription Subscribe(const ReactionBase&, Priority) override { return Subscription::ToNothing(); }
    Engine::Lifetime lifetime;
};

} // namespace Quillmoss
