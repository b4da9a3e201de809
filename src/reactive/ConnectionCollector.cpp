/*
 * Ends subscriptions in two ways: Dispose tears them down, while the destructor silences them.
 * Disposed ones that may still be heard wait in leaving, so that the destructor reaches them, too.
 */
#include "reactive/ConnectionCollector.h"

#include <algorithm>
#include <functional>
#include <utility>

namespace Quillmoss {

ConnectionCollector::~ConnectionCollector() {
    if (leaving) {
        for (const Subscription& subscription : *leaving) subscription.Silence();
    }
    for (const Subscription& subscription : std::exchange(held, {})) subscription.Silence();
}

void ConnectionCollector::Collect(Subscription subscription) {
    if (!subscription) return;
    // Sweeping only in place of growing keeps the amortised cost constant.
    const auto finished = held.size() == held.capacity() ? TakeFinished() : std::vector<Subscription>();
    // The finished ones are destroyed after this, when held is complete again.
    held.push_back(std::move(subscription));
}

std::vector<Subscription> ConnectionCollector::TakeFinished() {
    const auto rest = std::ranges::stable_partition(held, std::not_fn(&Subscription::isFinished));
    std::vector<Subscription> finished(rest.begin(), rest.end());
    held.erase(rest.begin(), rest.end());
    // If 5 of 8 are finished, 3 stay and the capacity is enough; if none is, it grows to 16.
    held.reserve(held.size() * 2);
    return finished;
}

void ConnectionCollector::Dispose() {
    if (held.empty()) return;
    if (!leaving) leaving = std::make_shared<std::vector<Subscription>>();
    const auto kept = leaving; // a subscription's teardown may destroy this collector
    // Emptied before the loop, so a teardown can add subscriptions without disturbing it.
    const auto ending = std::exchange(held, {});
    kept->insert(kept->end(), ending.begin(), ending.end());
    for (const Subscription& subscription : ending) subscription.Dispose();
    std::erase_if(*kept, [](const Subscription& subscription) { return !subscription.isHeard(); });
}

} // namespace Quillmoss
