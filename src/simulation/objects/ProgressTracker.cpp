/*
 * Collects time until an interval is full, then may roll once with odds scaled to the time
 * collected; a success restarts the waiting time and calls the subscriber.
 */
#include "simulation/objects/ProgressTracker.h"

#include "reactive/cells/StaticCell.h"

#include <utility>

namespace GameCore::Data {

ProgressTracker::ProgressTracker(
    Tools::GameRandom& source, std::shared_ptr<ICell<float>> chancePerInterval, float interval, float reset)
    : random(source), chance(std::move(chancePerInterval)), checkInterval(interval), resetValue(reset) {
    if (reset != 0) collected = random.GetRandomFromRange(reset, 0.0f);
}

ProgressTracker::ProgressTracker(
    Tools::GameRandom& source, float chancePerInterval, float interval, float reset)
    : random(source), chance(StaticCell<float>::Intern(chancePerInterval)), checkInterval(interval),
      resetValue(reset), sinceLastSuccess(reset) {}

void ProgressTracker::Add(float seconds) {
    collected += seconds;
    if (collected < checkInterval) return;
    sinceLastSuccess += collected;
    // A long tick carries it past the interval, which raises the chance accordingly.
    const float odds = chance->value() * std::exchange(collected, 0) / checkInterval;
    // With a reset of -10 and checks at exactly 1 s, the ten checks after a success bring the sum
    // to 0 at most, so the eleventh is the first to draw a random number.
    if (odds <= 0 || sinceLastSuccess <= 0 || random.NextDouble() >= static_cast<double>(odds)) return;
    sinceLastSuccess = resetValue;
    if (trigger) trigger();
}

} // namespace GameCore::Data
