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

/// The subscriptions of one owner, which end with it: a listener may capture the owner's `this` when its
/// subscription is in here, since nothing calls it once the collector is destroyed.
class ConnectionCollector final : public IConnectionCollector {
public:
    ConnectionCollector() = default;
    ConnectionCollector(const ConnectionCollector&) = delete;
    ConnectionCollector& operator=(const ConnectionCollector&) = delete;
    ~ConnectionCollector() override;

    void Collect(Subscription subscription) override;
    /// Ends all of them, in the order in which they came. The collector can be used again.
    void Dispose();
    void Clear() { Dispose(); }

    std::size_t Count() const { return held.size(); }

private:
    std::vector<Subscription> held;
    /// Those that have ended, while a delivery may still call them.
    std::shared_ptr<std::vector<Subscription>> leaving;
};

} // namespace Quillmoss
