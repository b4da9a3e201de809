#pragma once

#include "engine/core/Lifetime.h"
#include "engine/core/Routine.h"
#include "reactive/fwd.h"
#include "tools/profiling/ProcessorInfo.h"

#include <memory>
#include <utility>
#include <vector>

namespace GameCore::Tools {

/// The handle of a scheduled routine. Yielding it waits until the routine has finished; a stopped routine
/// never finishes.
class Coro final : public Engine::Awaitable, public std::enable_shared_from_this<Coro> {
public:
    explicit Coro(Engine::Routine scheduled) : routine(std::move(scheduled)) {}

    bool finished() const override { return isFinished; }
    /// Drops the routine. Its scheduler counts it as finished at its next turn.
    void Dispose();
    /// Also after the routine has finished or was stopped.
    bool Disposed() const { return !routine; }
    /// Stops the routine with its owner, so that it may use the owner's `this`. A routine that destroys its
    /// own owner still runs to its next wait.
    std::shared_ptr<Coro> AddTo(Quillmoss::IConnectionCollector& owner);

private:
    friend class RoutineScheduler;
    bool IsWaiting() const;

    Engine::Routine routine;
    bool isFinished = false;
};

class WaitForSecondsCoro final : public Engine::Awaitable {
public:
    float Seconds = 0;

    void Tick(float deltaTime) { Seconds -= deltaTime; }
    bool finished() const override { return Seconds <= 0; }
};

class WaitForNextUpdateCoro final : public Engine::Awaitable {
public:
    bool Finished = false;

    void Tick(float) { Finished = true; }
    bool finished() const override { return Finished; }
};

/// Runs the routines of the match logic. Each live one is resumed once per update, in the order in which
/// they were started, whatever ends, stops or fails meanwhile. A new one has its first turn in the next
/// update, or in the running one if a routine started it.
///
///     co_yield scheduler.WaitSeconds(0.5f);
///     co_yield scheduler.StartCoroutine(Walk(player));
///
/// Every other wait, such as Engine::Seconds, is over at the next update: it belongs to another clock.
class RoutineScheduler {
public:
    RoutineScheduler() = default;
    ~RoutineScheduler() { Dispose(); }
    RoutineScheduler(const RoutineScheduler&) = delete;
    RoutineScheduler& operator=(const RoutineScheduler&) = delete;

    std::shared_ptr<Coro> StartCoroutine(Engine::Routine routine);
    /// Does nothing with a null handle, or with one that isn't scheduled here.
    void StopCoroutine(std::shared_ptr<Coro> coro);
    void Clear(); ///< stops all routines

    // The wait begins with the next update.
    std::shared_ptr<WaitForSecondsCoro> WaitSeconds(float seconds);
    std::shared_ptr<WaitForNextUpdateCoro> WaitUpdate();

    /// A routine may destroy the scheduler, which ends the update.
    void Update(float deltaTime);
    /// Stops all routines, including those started later, and releases the timing record.
    void Dispose();
    bool Disposed() const { return disposed; }

    /// A weak reference for objects that may outlive the scheduler.
    std::weak_ptr<RoutineScheduler> AsWeak() {
        return std::shared_ptr<RoutineScheduler>(lifetime.token(), this);
    }

    /// The record that sums the time of the updates; may be null.
    std::shared_ptr<Diagnostics::Profiler::ProcessorInfo> Profiler;

private:
    /// Wait objects, which are reused once no routine holds them.
    template <class T>
    class WaitPool {
    public:
        std::shared_ptr<T> Take();
        void Tick(float deltaTime);

    private:
        std::vector<std::shared_ptr<T>> active;
        std::vector<std::shared_ptr<T>> inactive;
    };

    void StepAll();
    void Step(std::shared_ptr<Coro> coro);
    bool Remove(const std::shared_ptr<Coro>& coro);

    std::vector<std::shared_ptr<Coro>> coros; // null where one was removed since the last update
    WaitPool<WaitForSecondsCoro> waitSecondsCoros;
    WaitPool<WaitForNextUpdateCoro> waitUpdateCoros;
    bool disposed = false;
    Engine::Lifetime lifetime;
};

} // namespace GameCore::Tools
