#pragma once

#include "reactive/streams/Stream.h"

#include <cstddef>
#include <initializer_list>
#include <map>
#include <span>
#include <vector>

namespace Quillmoss {

/// A subscription that does nothing, for sources that never notify.
class EmptyDisposable final : public IDisposable {
public:
    void Dispose() override {}
    bool isFinished() const override { return true; }
};

// The classes below are reference-counted: create them with `MakeRef`, never as members.

/// Holds one subscription, which may be set after the holder was handed out. After `Dispose` the holder
/// accepts another one.
class SingleAssignmentDisposable : public IDisposable {
public:
    const Subscription& Disposable() const { return current; }
    void Disposable(Subscription v);
    bool IsDisposed() const { return !current; }
    void Dispose() override;
    void Silence() override;
    bool isHeard() const override { return current.isHeard() || ended.isHeard(); }

    EmptyStream DisposeStream; ///< sends whenever the held subscription is disposed

protected:
    ~SingleAssignmentDisposable() override = default;

private:
    Subscription current;
    Subscription ended; ///< a running delivery may still call its listeners
};

/// Combines several subscriptions into one. After `Dispose`, added subscriptions are disposed at once.
class ListDisposable : public IDisposable {
public:
    ListDisposable() = default;
    explicit ListDisposable(std::size_t capacity) { disposables.reserve(capacity); }
    explicit ListDisposable(std::vector<Subscription> subscriptions)
        : disposables(std::move(subscriptions)) {}

    /// Replaces the held subscriptions without disposing them.
    void SetArray(std::vector<Subscription> subscriptions) { disposables = std::move(subscriptions); }

    void Add(Subscription item);
    /// Removes the subscription without disposing it.
    bool Remove(const Subscription& item);
    bool Contains(const Subscription& item) const;
    /// Writes the held subscriptions that aren't empty to the array, from `arrayIndex` on.
    void CopyTo(std::span<Subscription> array, std::size_t arrayIndex) const;
    std::size_t Count() const { return disposables.size(); }
    auto begin() const { return disposables.begin(); }
    auto end() const { return disposables.end(); }

    /// Disposes the held subscriptions, but accepts new ones.
    void Clear();
    void Dispose() override;
    void Silence() override;
    bool isHeard() const override;
    bool isFinished() const override { return disposed; }
    bool IsDisposed() const { return disposed; }

    EmptyStream DisposeStream; ///< sends at the end of every `Dispose`

protected:
    ~ListDisposable() override = default;

private:
    std::vector<Subscription> disposables;
    std::vector<Subscription> ended; ///< a running delivery may still call their listeners
    bool disposed = false;
};

/// Also holds one subscription for each key, and disposes them after its own. It accepts them at any time.
template <class Holder>
class WithDeepListsDisposable final : public Holder {
public:
    using Holder::Holder;

    /// Empty if there is none for the key.
    Subscription Item(const void* key) const;
    /// Disposes the key's present subscription. The new one may be empty.
    void Item(const void* key, Subscription v);
    bool IsDeeperDisposed(const void* key) const { return !Item(key); }
    void DisposeDeepDisps();

    void Dispose() override;
    void Silence() override;
    bool isHeard() const override;
    bool isFinished() const override { return false; }

private:
    ~WithDeepListsDisposable() override = default;

    std::map<const void*, Ref<SingleAssignmentDisposable>> deepDisposables;
};

using SingleAssignmentDisposableWithDeepListsDisposable = WithDeepListsDisposable<SingleAssignmentDisposable>;
using ListDisposableWithDeepListsDisposable = WithDeepListsDisposable<ListDisposable>;

/// The subscriptions that a derived cell made for one listener, and the last value sent to that listener.
template <class T>
class CellJoinDisposable : public ListDisposable {
public:
    using ListDisposable::ListDisposable;
    T lastValue{};

private:
    ~CellJoinDisposable() override = default;
};

} // namespace Quillmoss
