#include "app/MatchFixture.h"
#include "app/match/scene/LevelController.h"
#include "engine/scene/rendering/Camera.h"
#include "engine/scene/rendering/WorldDrawList.h"
#include "simulation/gameplay/ai/PlayerAI.h"
#include "simulation/players/PlayerObject.h"

#include <algorithm>
#include <benchmark/benchmark.h>
#include <chrono>
#include <numeric>
#include <vector>

namespace GameCore {
namespace {

constexpr std::size_t FramesPerMatch = 5000;

double Milliseconds(const auto& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

class TimedMatch final : public MatchFixture {
public:
    /// Returns the time from the full lobby to the HUD. The fixed waits take none, since time is manual.
    double Load(Data::Maps::Map map) {
        StartForMatches();
        return Milliseconds([&] {
            EnterMatch({.role = Data::Role::Maniac, .map = map, .botsOn = true, .skipCountdown = false});
        });
    }

    /// The local maniac hunts as a bot does, so that the camera travels and the HUD has work.
    std::vector<double> Play() {
        me().playerData()->aiRole = Data::AIRole::Maniac;
        me().playerAI->Start();
        Engine::WorldDrawList world;
        std::vector<double> frameTimes;
        while (frameTimes.size() < FramesPerMatch && LevelController::me()) {
            frameTimes.push_back(Milliseconds([&] {
                ui.Frame();
                if (const auto camera = Engine::Camera::Main()) world.Collect(*camera);
            }));
        }
        return frameTimes;
    }

private:
    void TestBody() override {}
};

/// Simulation, views, HUD and draw lists of a running match, without rasterising.
void MatchFrame(benchmark::State& state, Data::Maps::Map map) {
    for (auto _ : state) {
        TimedMatch match;
        state.counters["load_ms"] = match.Load(map);
        std::vector<double> times = match.Play();
        std::ranges::sort(times);
        state.counters["mean_ms"] =
            std::reduce(times.begin(), times.end()) / static_cast<double>(times.size());
        state.counters["99.9%_ms"] = times[times.size() * 999 / 1000];
    }
}
BENCHMARK_CAPTURE(MatchFrame, Bunker, Data::Maps::Map::Bunker)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MatchFrame, Village, Data::Maps::Map::Village)
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(MatchFrame, City, Data::Maps::Map::City)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
} // namespace GameCore
