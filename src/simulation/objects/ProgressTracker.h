#pragma once

#include "reactive/cells/Cell.h"
#include "tools/GameRandom.h"

#include <functional>
#include <memory>

namespace GameCore::Data {

/// Turns time into chance events: whenever an interval's worth has been added, it rolls the chance.
class ProgressTracker {
public:
    /// `chancePerInterval` is read at each roll. It and `source` must outlive the tracker.
    ProgressTracker(
        Tools::GameRandom& source,
        const ICell<float>& chancePerInterval,
        float interval,
        std::function<void()> onSuccess)
        : random(source), chance(chancePerInterval), checkInterval(interval), trigger(std::move(onSuccess)) {}

    void Add(float seconds);

private:
    Tools::GameRandom& random;
    const ICell<float>& chance;
    const float checkInterval;
    const std::function<void()> trigger;
    float collected = 0;
};

} // namespace GameCore::Data
