#include "reactive/ConnectionCollector.h"

#include <utility>

namespace Quillmoss {

ConnectionCollector::~ConnectionCollector() {
    if (leaving) {
        for (const Subscription& subscription : *leaving) subscription.Silence();
    }
    for (const Subscription& subscription : std::exchange(held, {})) subscription.Silence();
}

void ConnectionCollector::Collect(Subscription subscription) {
    if (subscription) held.push_back(std::move(subscription));
}

void ConnectionCollector::Dispose() {
    if (held.empty()) return;
    if (!leaving) leaving = std::make_shared<std::vector<Subscription>>();
    const auto kept = leaving; // even if the collector goes with what it ends
    const auto ending = std::exchange(held, {});
    kept->insert(kept->end(), ending.begin(), ending.end());
    for (const Subscription& subscription : ending) subscription.Dispose();
    std::erase_if(*kept, [](const Subscription& subscription) { return !subscription.isHeard(); });
}

} // namespace Quillmoss
