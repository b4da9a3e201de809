/*
 * Gathers the changes of a total in a buffer, which the tick handler empties into the pop-up
 * stream when its timer allows.
 */
#include "simulation/properties/ExpVisualizer.h"

#include "reactive/operators/BindHistoric.h"

#include <algorithm>
#include <utility>

namespace GameCore::Common::Game::Stats {

ExpVisualizer::ExpVisualizer(
    const ICell<std::int32_t>& total, const IStream<float>& ticks, Stream<std::int32_t>& popUps)
    : expVisualStream(popUps) {
    ticks.Listen([this](float delta) { Tick(delta); }).AddTo(connections);
    // A received total may be anything. Without negative ones, the differences can't overflow.
    BindHistoric(total, [this](std::int32_t before, std::int32_t now) {
        expBuffer += std::max(0, now) - std::max(0, before);
    }).AddTo(connections);
}

void ExpVisualizer::Tick(float delta) {
    // The timer stands still while there is nothing to show. A falling total can make the buffer
    // negative, and later growth must first make up for that.
    if (expBuffer < 1) return;
    timer -= delta;
    // From a timer of 1, a buffer of 5 is sent after 1 second, while a buffer of 3 waits until -2,
    // which is 3 seconds.
    if (timer > (expBuffer >= MinExpToSend ? 0 : -ExtraPeriodToSend)) return;
    timer = MinPeriodToSend;
    expVisualStream.Send(std::exchange(expBuffer, 0));
}

} // namespace GameCore::Common::Game::Stats
