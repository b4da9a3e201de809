/*
 * Runs a grid path finder as a routine on the match's scheduler. The constructor reads the graph
 * and the settings and starts the routine, which updates the engine once per pass until Destroy
 * ends both.
 */
#include "simulation/match/AStarCarrier.h"

#include "engine/pathfinding/GraphFile.h"
#include "tools/Extensions.h"

#include <stdexcept>

namespace GameCore::Common::Game {

AStarCarrier::AStarCarrier(
    Tools::RoutineScheduler& scheduler, std::string_view graph, std::string_view settings)
    : pathfinder(std::make_shared<Engine::GridPathfinder>(
          Engine::GraphFile::Read(graph), Engine::PathfinderSettings::Parse(settings))),
      updateCoro(scheduler.StartCoroutine(UpdateEngine(&scheduler))) {}

std::shared_ptr<Engine::PathRequester> AStarCarrier::GetSeeker() const {
    if (!pathfinder) throw std::logic_error("path finding has ended: there are no more requesters");
    return std::make_shared<Engine::PathRequester>(*pathfinder);
}

void AStarCarrier::Destroy() {
    // The routine goes first, since it uses the engine on each pass without a null check.
    Tools::Extensions::DisposeSafe(updateCoro);
    pathfinder.reset();
}

Engine::Routine AStarCarrier::UpdateEngine(Tools::RoutineScheduler* scheduler) {
    for (;;) {
        {
            // Held here, since a callback may destroy the carrier. This routine then ends at its next wait.
            const auto engine = pathfinder;
            // Copied once per pass, so that a profiler replaced by a callback during the update
            // still gets the Stop that belongs to its Start.
            const auto profiler = Profiler;
            if (profiler) profiler->Pathfinding.Start();
            engine->Update();
            if (profiler) profiler->Pathfinding.Stop();
        }
        // The scope above has released the engine by now. Held across the wait, it would outlive
        // Destroy for as long as the routine's frame exists.
        co_yield scheduler->WaitUpdate();
    }
}

} // namespace GameCore::Common::Game
