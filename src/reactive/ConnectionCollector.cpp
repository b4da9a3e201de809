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
    const auto ending = std::exchange(held, {});
    leaving.insert(leaving.end(), ending.begin(), ending.end());
    for (const Subscription& subscription : ending) subscription.Dispose(); // which may destroy the collector
}

} // namespace Quillmoss
