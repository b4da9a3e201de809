#pragma once

#include "engine/core/Handle.h"
#include "engine/core/Routine.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

namespace Engine {

class Component;
class FrameClock;

/// A routine that has been started on a component. Another routine may wait for its end:
///
///     co_yield Engine::Start(owner, Load());
class RunningRoutine final : public Awaitable {
public:
    bool finished() const override { return ended; }

private:
    friend class RoutineRunner;

    Routine routine;
    Component* owner = nullptr;
    Wait wait;
    double due = 0;         // the end of the wait, in ticks of game time
    std::int64_t frame = 0; // when it last ran
    std::int64_t pass = 0;
    bool needsActiveOwner = true;
    bool ended = false;
};

/// Runs a routine to its first wait, and later on from wait to wait, until it ends, throws or is stopped, or
/// until its owner is destroyed or hidden (its object ceases to be active). Its exceptions are logged. The
/// routine doesn't begin if the owner is missing or hidden.
std::shared_ptr<RunningRoutine> Start(const Handle<Component>& owner, Routine routine);

/// Calls `action` after a delay in game time, unless the owner has been destroyed; also while it is hidden.
std::shared_ptr<RunningRoutine>
CallLater(const Handle<Component>& owner, Seconds delay, std::function<void()> action);

/// Ends a routine, if it is neither null nor finished. A routine that stops itself still runs to its next
/// wait.
void Stop(const std::shared_ptr<RunningRoutine>& routine);

/// The part of the stage that resumes routines.
class RoutineRunner {
public:
    enum class Phase { FixedStep, Frame, EndOfFrame };

    explicit RoutineRunner(const FrameClock& frameClock) : clock(frameClock) {}

    std::shared_ptr<RunningRoutine> Start(Component* owner, Routine routine, bool needsActiveOwner);
    void Stop(RunningRoutine& routine);
    /// Ends the routines of a component that isn't active any more, or is being destroyed.
    void StopThoseOf(const Component& owner);
    /// Resumes every routine whose wait ends in this phase, in the order of their starts.
    void Run(Phase phase);

private:
    void Resume(RunningRoutine& routine);
    bool isDue(const RunningRoutine& routine, Phase phase) const;

    const FrameClock& clock;
    std::vector<std::shared_ptr<RunningRoutine>> routines;
    std::int64_t pass = 0;
    bool anyEnded = false;
};

} // namespace Engine
