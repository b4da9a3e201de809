/*
 * Runs the loads one after another in a coroutine, which gives the frame back once its time slice
 * is used up.
 */
#include "app/ui/framework/prefabs/SlicedLoad.h"

#include "engine/core/time/Stopwatch.h"

namespace GameCore::UI {
namespace {

constexpr int MillisecondsForFrame = 250;

} // namespace

Engine::Routine LoadInSlices(
    std::vector<std::string> names,
    std::function<void(const std::string&)> load,
    std::function<void(float)> progress) {
    auto slice = Engine::Stopwatch::StartNew();
    for (std::size_t i = 0; i < names.size(); ++i) {
        load(names[i]);
        // Tested after the load, so a slice holds at least one name, and can overrun by the length
        // of that load.
        if (slice.elapsedMilliseconds() < MillisecondsForFrame) continue;
        if (progress) progress(float(i + 1) / float(names.size()));
        co_yield Engine::NextFrame{};
        // Restarted after the wait, so that the time between the frames doesn't count as work.
        slice.Restart();
    }
    if (progress) progress(1);
}

} // namespace GameCore::UI
