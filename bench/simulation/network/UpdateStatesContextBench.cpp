#include "Allocations.h"
#include "messages/Encoding.h"
#include "messages/events.pb.h"
#include "simulation/gameplay/ai/FiveBots.h"
#include "simulation/match/GameCore.h"
#include "simulation/network/UpdateStatesContext.h"
#include "simulation/players/PlayerObject.h"

#include <benchmark/benchmark.h>

namespace GameCore::Testing {
namespace {

using enum Tools::StateUpdateFrequency;

/// A match that five bots have played for half a minute, and whose players all count as viewers.
class ViewedMatch {
public:
    ViewedMatch() {
        while (bots.seconds() < 30) bots.Tick();
        const auto count = [this](const Events::UpdateStateMessage& update, std::int32_t) {
            bytes += Messages::Encode(update).size();
        };
        context.SendUpdateStream.Listen(count).AddTo(connections);
        Advance();
        Pass();
        bytes = 0;
    }

    /// Plays the 50 ms between two passes.
    void Advance() {
        SetBots(true);
        for (int tick = 0; tick < 3; ++tick) bots.Tick();
        SetBots(false);
    }
    void Pass() { context.SendUpdates(HighFrequency | MediumFrequency | MinFrequency); }

    FiveBots bots{1};
    std::size_t bytes = 0;

private:
    // Without notifying, so that the brains go on.
    void SetBots(bool on) {
        for (Data::PlayerObject* player : bots.match.level().players()) {
            player->Bot.Set(on);
            player->playerData()->isBot = on;
        }
    }

    Common::Game::Multiplayer::UpdateStatesContext context{bots.match.level()};
    ConnectionCollector connections;
};

benchmark::Counter PerPass(std::size_t total) {
    return {static_cast<double>(total), benchmark::Counter::kAvgIterations};
}

/// One pass over all frequencies for five viewers, with the encoding of its messages.
void UpdatePass(benchmark::State& state) {
    ViewedMatch match;
    for (auto _ : state) {
        state.PauseTiming();
        match.Advance();
        state.ResumeTiming();
        match.Pass();
    }
    state.counters["bytes"] = PerPass(match.bytes);
}
BENCHMARK(UpdatePass)->Iterations(2000)->Unit(benchmark::kMicrosecond);

void UpdatePassWithoutChanges(benchmark::State& state) {
    ViewedMatch match;
    std::size_t allocations = 0;
    for (auto _ : state) {
        const std::size_t before = CountAllocations();
        match.Pass();
        allocations += CountAllocations() - before;
    }
    state.counters["bytes"] = PerPass(match.bytes);
    state.counters["allocations"] = PerPass(allocations);
}
BENCHMARK(UpdatePassWithoutChanges)->Unit(benchmark::kMicrosecond);

/// The baseline: the whole match is sent to each of the five.
void WholeStateForEachViewer(benchmark::State& state) {
    const ViewedMatch match;
    std::size_t bytes = 0;
    for (auto _ : state) bytes += 5 * Messages::Encode(match.bots.match.level().SerializeAll()).size();
    state.counters["bytes"] = PerPass(bytes);
}
BENCHMARK(WholeStateForEachViewer)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace GameCore::Testing
