#pragma once

#include "reactive/detail/Subscription.h"

#include <cstddef>
#include <memory>
#include <vector>

namespace Quillmoss {

class IConnectionCollector {
public:
    virtual ~IConnectionCollector() = default;
    virtual void Collect(Subscription subscription) = 0;
};

/// Owns the subscriptions of one object. A listener in here may capture the object's `this`: it is never
/// called after the collector is destroyed.
class ConnectionCollector final : public IConnectionCollector {
public:
    ConnectionCollector() = default;
    ConnectionCollector(const ConnectionCollector&) = delete;
    ConnectionCollector& operator=(const ConnectionCollector&) = delete;
    ~ConnectionCollector() override;

    void Collect(Subscription subscription) override;
    /// Disposes all subscriptions in the order in which they were added. The collector can be used again.
    void Dispose();
    void Clear() { Dispose(); }

    std::size_t Count() const { return held.size(); }

private:
    /// Removes and returns the finished subscriptions.
    std::vector<Subscription> TakeFinished();

    std::vector<Subscription> held;
    /// Disposed subscriptions whose listeners a running delivery may still call.
    std::shared_ptr<std::vector<Subscription>> leaving;
};

} // namespace Quillmoss
