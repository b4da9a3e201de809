/*
 * Measures collecting changed values into update messages for several viewers, against filling the
 * same kind of message with ready bytes. The number of values written before each pass is the
 * benchmark's argument: none, one or all 40.
 */
#include "messages/events.pb.h"
#include "simulation/replication/GameInstanceState.h"

#include <array>
#include <benchmark/benchmark.h>
#include <cstdint>
#include <optional>

namespace GameCore::Data {
namespace {

constexpr int Values = 40;
constexpr std::int32_t Viewers = 5;

/// Collects updates of 40 values for 5 viewers, of which some change before each pass.
void CollectUpdates(benchmark::State& state) {
    std::array<GameInstanceState<float>, Values> values;
    for (int i = 0; i < Values; ++i) values[i].SetIndex(i);

    ViewerTurn turn;
    for (auto _ : state) {
        // Advances once per pass and not per viewer, so all five viewers collect under the same
        // index.
        ++turn.updateIndex;
        // Consecutive indexes differ modulo 100, also from 99 to 0, so each written value really
        // changes while staying between 0 and 99.
        for (int i = 0; i < state.range(0); ++i) values[i].value(static_cast<float>(turn.updateIndex % 100));
        for (turn.actorNr = 1; turn.actorNr <= Viewers; ++turn.actorNr) {
            // Starts empty for each viewer and is shared by all 40 values, so their entries gather
            // in one message.
            std::optional<Events::GameInstanceUpdateInfo> info;
            for (auto& value : values) value.CollectUpdate(info, turn);
            benchmark::DoNotOptimize(info);
        }
    }
}
BENCHMARK(CollectUpdates)->ArgName("changed")->Arg(0)->Arg(1)->Arg(Values);

/// The baseline of the last: the same records from bytes that are there.
void FillRecords(benchmark::State& state) {
    const std::string bytes(2, '\1');
    for (auto _ : state) {
        for (int viewer = 0; viewer < Viewers; ++viewer) {
            Events::GameInstanceUpdateInfo info;
            for (int i = 0; i < Values; ++i) {
                auto& entry = *info.add_data();
                entry.set_key(i);
                entry.set_value(bytes);
            }
            benchmark::DoNotOptimize(info);
        }
    }
}
BENCHMARK(FillRecords);

} // namespace
} // namespace GameCore::Data
