#pragma once

#include "engine/Handle.h"
#include "engine/Routine.h"

#include <cstdint>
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
    bool ended = false;
};

/// Runs a routine to its first wait, and later on from wait to wait, until it ends, throws, or is stopped,
/// or until its owner is destroyed or its owner's object ceases to be active. What it throws is logged. On an
/// owner that is missing or not active it doesn't begin.
std::shared_ptr<RunningRoutine> Start(const Handle<Component>& owner, Routine routine);

/// Ends a routine. One that stops itself still runs to its next wait. Does nothing for a finished one or
/// null.
void Stop(const std::shared_ptr<RunningRoutine>& routine);

/// The part of the stage that resumes routines.
class RoutineRunner {
public:
    enum class Phase { FixedStep, Frame, EndOfFrame };

    explicit RoutineRunner(const FrameClock& frameClock) : clock(frameClock) {}

    std::shared_ptr<RunningRoutine> Start(Component* owner, Routine routine);
    void Stop(RunningRoutine& routine);
    void StopAllOf(const Component& owner);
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
