#pragma once

#include "reactive/ConnectionCollector.h"

#include <cstdint>

namespace GameCore::Common::Game::Stats {

/// Batches the growth of an experience total into amounts worth a pop-up: at most one per second, and a small
/// one only after a longer wait.
class ExpVisualizer {
public:
    static constexpr std::int32_t MinExpToSend = 5;
    static constexpr float MinPeriodToSend = 1;
    static constexpr float ExtraPeriodToSend = 2;

    ExpVisualizer(
        const ICell<std::int32_t>& total, const IStream<float>& ticks, Stream<std::int32_t>& popUps);

private:
    void Tick(float delta);

    Stream<std::int32_t>& expVisualStream;
    std::int32_t expBuffer = 0;
    float timer = MinPeriodToSend;
    ConnectionCollector connections;
};

} // namespace GameCore::Common::Game::Stats
