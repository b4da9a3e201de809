#include "reactive/ConnectionCollector.h"

#include <utility>

namespace Quillmoss {

ConnectionCollector::~ConnectionCollector() {
    for (const Subscription& subscription : leaving) subscription.Silence();
    for (const Subscription& subscription : std::exchange(held, {})) subscription.Silence();
}

void ConnectionCollector::Collect(Subscription subscription) {
    if (subscription) held.push_back(std::move(subscription));
}

void ConnectionCollector::Dispose() {
    std::erase_if(leaving, [](const Subscription& subscription) { return !subscription.isHeard(); });
    for (const Subscription& subscription : std::exchange(held, {})) {
        subscription.Dispose();
        if (subscription.isHeard()) leaving.push_back(subscription);
    }
}

} // namespace Quillmoss
