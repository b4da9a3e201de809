/*
 * Measures the server's state updates for five viewers, in time, bytes and allocations.
 * ViewedMatch connects a hosted match to five followers in memory: messages from the server are
 * encoded and queued, then handed to the followers, whose input goes back to the server. Advance
 * moves the match on and Pass sends the updates, so the benchmarks can time a pass apart from the
 * simulation. Encoding the whole match serves as the baseline.
 */
#include "Allocations.h"
#include "messages/Encoding.h"
#include "messages/events.pb.h"
#include "simulation/match/GameCore.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/network/Follower.h"
#include "simulation/network/ServerHost.h"
#include "simulation/network/UpdateStatesContext.h"
#include "simulation/players/PlayerObject.h"

#include <benchmark/benchmark.h>
#include <deque>
#include <utility>

namespace GameCore::Testing {
namespace {

using enum Tools::StateUpdateFrequency;

/// A match of five remote players on autopilot, 20 s after its start.
class ViewedMatch {
public:
    ViewedMatch() {
        // Set before the players join, so that messages sent on joining are queued too. It
        // captures this, so the object must stay where it was built.
        hosted.host.deliver = [this](std::int32_t actorNr, std::uint8_t code, const auto& message) {
            bytes += sent.emplace_back(Sent{actorNr, code, Messages::Encode(message)}).content.size();
        };
        for (Data::PlayerObject* player : hosted.level().players()) {
            clients.emplace_back(player->playerData()->userId);
            server.Join(*player);
        }
        Play(10);
        for (Follower& client : clients) client.StartAutopilot();
        // With the 10 passes before it, this makes 410 steps of 50 ms, or 20.5 s.
        Play(400);
        // Drops the traffic of the warm-up, so that the counters cover only the measured passes.
        bytes = 0;
    }

    /// Plays the 50 ms between two passes.
    void Advance() {
        // Takes the queue out before delivering it, so that a message sent meanwhile goes into the
        // new, empty queue instead of the one being walked.
        for (const auto& [actorNr, code, content] : std::exchange(sent, {}))
            clients.at(actorNr - 1).Receive(code, content);
        const auto forward = [this](std::uint8_t code, const auto& input, std::int32_t actorNr, bool) {
            server.Receive(actorNr, code, Messages::Encode(input));
        };
        // Followers tick after they have received the last messages and send their input before
        // the host ticks, so the host's tick comes after the input of all five.
        for (Follower& client : clients) {
            client.Tick();
            client.me().playerRelay->SendInput(forward);
        }
        hosted.Tick();
    }
    void Pass() { server.context.SendUpdates(HighFrequency | MediumFrequency | MinFrequency); }

    TestMatch hosted{{.local = std::nullopt, .botsOn = true, .skipCountdown = false}};
    std::size_t bytes = 0;

private:
    struct Sent {
        std::int32_t actorNr;
        std::uint8_t code;
        std::string content;
    };

    void Play(int passes) {
        for (; passes > 0; --passes) {
            Advance();
            Pass();
        }
    }

    // Declared after the match it refers to, so that it is built later and destroyed earlier.
    ServerHost server{hosted};
    std::deque<Follower> clients;
    std::vector<Sent> sent;
};

// The library divides the total by the number of iterations: 6000 bytes over 600 iterations are
// reported as 10.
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
BENCHMARK(UpdatePass)->Iterations(600)->Unit(benchmark::kMicrosecond);

void UpdatePassWithoutChanges(benchmark::State& state) {
    ViewedMatch match;
    std::size_t allocations = 0;
    for (auto _ : state) {
        const std::size_t before = CountAllocations();
        // The constructor ends with a pass and the match doesn't advance here, so this measures
        // passes with no simulation step between them.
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
    // The state is serialised and encoded once per iteration; only the byte count is multiplied by
    // five.
    for (auto _ : state) bytes += 5 * Messages::Encode(match.hosted.level().SerializeAll()).size();
    state.counters["bytes"] = PerPass(bytes);
}
BENCHMARK(WholeStateForEachViewer)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace GameCore::Testing
