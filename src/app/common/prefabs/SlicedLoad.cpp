/*
 * Runs the steps in a coroutine that owns them, so the caller's vector needn't outlive the call.
 */
#include "app/common/prefabs/SlicedLoad.h"

#include "engine/core/time/Stopwatch.h"

namespace GameCore::UI {
namespace {

constexpr int MillisecondsForFrame = 250;

} // namespace

Engine::Routine
LoadInSlices(std::vector<std::function<void()>> steps, std::function<void(float)> progress, bool sync) {
    auto slice = Engine::Stopwatch::StartNew();
    for (std::size_t i = 0; i < steps.size(); ++i) {
        steps[i]();
        if (sync || slice.elapsedMilliseconds() < MillisecondsForFrame) continue;
        if (progress) progress(float(i + 1) / float(steps.size()));
        co_yield Engine::NextFrame{};
        // Restarted after the wait, so that the time between the two frames doesn't count as work
        // of the next slice.
        slice.Restart();
    }
    if (progress) progress(1);
}

} // namespace GameCore::UI
