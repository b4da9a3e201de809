#pragma once

#include "engine/pathfinding/GridPathfinder.h"
#include "tools/RoutineScheduler.h"

#include <atomic>
#include <cstdint>
#include <memory>
#include <string_view>

namespace GameCore::Common::Game {

/// Finds paths for one match's bots, without a scene. The match's scheduler drives it.
class AStarCarrier {
public:
    /// Takes the content of the map's graph file and the JSON text of its settings.
    AStarCarrier(Tools::RoutineScheduler& scheduler, std::string_view graph, std::string_view settings);
    ~AStarCarrier() { Destroy(); }
    AStarCarrier(const AStarCarrier&) = delete;
    AStarCarrier& operator=(const AStarCarrier&) = delete;

    /// A new requester of this match's paths. It may be kept for longer than the carrier.
    std::shared_ptr<Engine::PathRequester> GetSeeker() const;

    /// Ends the path finding: requests stay without an answer.
    void Destroy();

    /// The engine, whose graph the match may change; null once destroyed.
    Engine::GridPathfinder* astar() const { return pathfinder.get(); }
    /// Where the time of the path finding is summed; may be null.
    std::shared_ptr<Diagnostics::Profiler::ProcessorInfo> Profiler;

    /// Counted over all matches of the process. Any thread may use these.
    static inline std::atomic<std::int32_t> BotsReceivedPaths = 0;
    static void IncBotsReceivedPaths() { ++BotsReceivedPaths; }

private:
    Engine::Routine UpdateEngine(Tools::RoutineScheduler* scheduler);

    std::shared_ptr<Engine::GridPathfinder> pathfinder;
    std::shared_ptr<Tools::Coro> updateCoro;
};

} // namespace GameCore::Common::Game
