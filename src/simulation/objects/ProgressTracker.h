#pragma once

#include "reactive/fwd.h"
#include "tools/GameRandom.h"

#include <functional>
#include <memory>

namespace GameCore::Data {

/// Turns time into chance events: whenever an interval's worth has been added, it rolls the chance.
///
/// With a negative `reset`, each success is followed by that much time without a roll.
class ProgressTracker {
public:
    /// Reads the chance at each roll, and starts anywhere between `reset` and 0. `source` must outlive the
    /// tracker.
    ProgressTracker(
        Tools::GameRandom& source,
        std::shared_ptr<ICell<float>> chancePerInterval,
        float interval,
        float reset = 0);
    /// Starts as after a success.
    ProgressTracker(Tools::GameRandom& source, float chancePerInterval, float interval, float reset = 0);

    /// Replaces the earlier subscriber.
    void Subscribe(std::function<void()> onSuccess) { trigger = std::move(onSuccess); }
    void Unsubscribe() { trigger = nullptr; }

    void Add(float seconds);

private:
    Tools::GameRandom& random;
    const std::shared_ptr<ICell<float>> chance;
    const float checkInterval;
    const float resetValue;
    std::function<void()> trigger;
    float collected = 0;        ///< since the last check
    float sinceLastSuccess = 0; ///< as far as it was checked
};

} // namespace GameCore::Data
