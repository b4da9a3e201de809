#include "engine/scene/RoutineRunner.h"

#include "engine/core/Log.h"
#include "engine/core/UncaughtExceptions.h"
#include "engine/core/time/FrameClock.h"
#include "engine/core/time/TimeSource.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Stage.h"

#include <cmath>
#include <cstddef>
#include <utility>

namespace Engine {
namespace {

/// Rounded to a tenth of a millisecond: a float of seconds is no finer, and 0.1f is more than 0.1.
double TicksOf(Seconds seconds) {
    constexpr double Fineness = 10'000;
    return std::round(static_cast<double>(seconds.count) * Fineness) *
        (TimeSource::TicksPerSecond / Fineness);
}

Routine After(Seconds delay, std::function<void()> action) {
    co_yield delay;
    action();
}

} // namespace

std::shared_ptr<RunningRoutine> Start(const Handle<Component>& owner, Routine routine) {
    Stage& stage = Stage::Current();
    const bool before = std::exchange(stage.busy, true); // a frame in its first step could destroy the owner
    const auto started = stage.routines.Start(owner.get(), std::move(routine), true);
    stage.busy = before;
    return started;
}

std::shared_ptr<RunningRoutine>
CallLater(const Handle<Component>& owner, Seconds delay, std::function<void()> action) {
    return Stage::Current().routines.Start(owner.get(), After(delay, std::move(action)), false);
}

void Stop(const std::shared_ptr<RunningRoutine>& routine) {
    if (routine && !routine->finished()) Stage::Current().routines.Stop(*routine);
}

std::shared_ptr<RunningRoutine>
RoutineRunner::Start(Component* owner, Routine routine, bool needsActiveOwner) {
    const auto started = std::make_shared<RunningRoutine>();
    if (!owner || !owner->ownObject || owner->isEnding || (needsActiveOwner && !owner->inTree())) {
        LogWarning("A routine was started on a component that is missing or whose object isn't active");
        started->ended = true;
        return started;
    }
    started->routine = std::move(routine);
    started->owner = owner;
    started->needsActiveOwner = needsActiveOwner;
    owner->ownRoutines.push_back(started.get());
    routines.push_back(started);
    Resume(*started);
    return started;
}

void RoutineRunner::Stop(RunningRoutine& routine) {
    if (routine.ended) return;
    routine.ended = true;
    std::erase(routine.owner->ownRoutines, &routine);
    anyEnded = true;
    routine.wait = NextFrame{}; // routines that wait for each other would keep each other in memory
    // Moved out first: a destructor in the frame may call `Stop` again.
    const Routine dropped = std::move(routine.routine);
}

void RoutineRunner::StopThoseOf(const Component& owner) {
    for (RunningRoutine* const routine : std::vector(owner.ownRoutines)) {
        if (routine->needsActiveOwner || owner.isEnding) Stop(*routine);
    }
}

void RoutineRunner::Run(Phase phase) {
    ++pass;
    // A routine that ends releases the routines that wait for it, which may come earlier in the list.
    do {
        anyEnded = false;
        for (std::size_t i = 0; i < routines.size(); ++i) {
            const auto routine = routines[i];
            if (isDue(*routine, phase)) Resume(*routine);
        }
    } while (anyEnded);
    std::erase_if(routines, [](const auto& routine) { return routine->ended; });
}

void RoutineRunner::Resume(RunningRoutine& routine) {
    bool goesOn = false;
    try {
        goesOn = routine.routine.Resume();
    } catch (...) {
        LogUncaughtException("A routine of " + routine.owner->description());
    }
    if (routine.ended) return;
    if (!goesOn) return Stop(routine);

    routine.pass = pass;
    routine.frame = clock.frame();
    routine.wait = routine.routine.waitsFor();
    routine.due = 0;
    if (const auto* seconds = std::get_if<Seconds>(&routine.wait)) {
        routine.due = static_cast<double>(clock.gameTicks) + TicksOf(*seconds);
    }
    // Without this, a loop over routines that end in their first step would never leave the frame.
    const auto* other = std::get_if<std::shared_ptr<Awaitable>>(&routine.wait);
    if (other && (!*other || (*other)->finished())) routine.wait = NextFrame{};
}

bool RoutineRunner::isDue(const RunningRoutine& routine, Phase phase) const {
    if (routine.ended || routine.pass == pass) return false;
    if (const auto* other = std::get_if<std::shared_ptr<Awaitable>>(&routine.wait))
        return (*other)->finished();
    if (std::holds_alternative<FixedStep>(routine.wait)) return phase == Phase::FixedStep;
    if (std::holds_alternative<EndOfFrame>(routine.wait)) return phase == Phase::EndOfFrame;
    const bool tooEarly = routine.due > static_cast<double>(clock.gameTicks);
    return phase == Phase::Frame && routine.frame != clock.frame() && !tooEarly;
}

} // namespace Engine
