#pragma once

#include "reactive/streams/Stream.h"

#include <cstddef>
#include <initializer_list>
#include <vector>

namespace Quillmoss {

/// A subscription without anything to end, for sources that have nothing to tell.
class EmptyDisposable final : public IDisposable {
public:
    void Dispose() override {}
};

// `MakeRef` makes the following: they can't be members, since they go when nobody refers to them.

/// Holds one subscription, which may be set after the holder has been handed out. Once that has ended, the
/// holder takes another one.
class SingleAssignmentDisposable : public IDisposable {
public:
    const Subscription& Disposable() const { return current; }
    void Disposable(Subscription v);
    bool IsDisposed() const { return !current; }
    void Dispose() override;
    void Silence() override;
    bool isHeard() const override { return current.isHeard() || ended.isHeard(); }

    EmptyStream DisposeStream; ///< sends whenever a subscription has been ended

protected:
    ~SingleAssignmentDisposable() override = default;

private:
    Subscription current;
    Subscription ended; ///< a delivery that is running may still call it
};

/// Several subscriptions that are one. After `Dispose` it ends at once what is added.
class ListDisposable : public IDisposable {
public:
    ListDisposable() = default;
    explicit ListDisposable(std::size_t capacity) { disposables.reserve(capacity); }
    explicit ListDisposable(std::vector<Subscription> subscriptions)
        : disposables(std::move(subscriptions)) {}

    /// Takes these in place of what it holds, which isn't ended.
    void SetArray(std::vector<Subscription> subscriptions) { disposables = std::move(subscriptions); }

    void Add(Subscription item);
    /// Takes it out without ending it.
    bool Remove(const Subscription& item);
    bool Contains(const Subscription& item) const;
    std::size_t Count() const { return disposables.size(); }
    auto begin() const { return disposables.begin(); }
    auto end() const { return disposables.end(); }

    /// Ends what it holds, and stays open.
    void Clear();
    void Dispose() override;
    void Silence() override;
    bool isHeard() const override;
    bool IsDisposed() const { return disposed; }

    EmptyStream DisposeStream; ///< sends at the end of every `Dispose`

protected:
    ~ListDisposable() override = default;

private:
    std::vector<Subscription> disposables;
    std::vector<Subscription> ended; ///< a delivery that is running may still call them
    bool disposed = false;
};

/// The subscriptions that a derived cell made for one listener, and the value that it was told last.
template <class T>
class CellJoinDisposable : public ListDisposable {
public:
    using ListDisposable::ListDisposable;
    T lastValue{};

private:
    ~CellJoinDisposable() override = default;
};

} // namespace Quillmoss
