/*
 * Steps the match's coroutines. An update first advances the pooled wait objects, then resumes
 * each routine that isn't held back by one; a routine that ends, throws or is stopped leaves a
 * null slot, which is erased after the pass. While a routine runs it may start or stop others or
 * destroy the scheduler, so the stepping code holds its own shared pointers and checks a lifetime
 * token before it touches members again.
 */
#include "tools/RoutineScheduler.h"

#include "engine/core/Log.h"
#include "reactive/ConnectionCollector.h"
#include "tools/profiling/ProcessorProfiler.h"

#include <algorithm>

namespace GameCore::Tools {

void Coro::Dispose() {
    // Reset first: a destructor in the frame may dispose this handle again.
    const Engine::Routine dropped = std::exchange(routine, Engine::Routine());
}

std::shared_ptr<Coro> Coro::AddTo(Quillmoss::IConnectionCollector& owner) {
    // Holds the coroutine weakly, so that an owner's collection doesn't keep an ended one alive.
    class End final : public Quillmoss::IDisposable {
    public:
        explicit End(std::weak_ptr<Coro> started) : coro(std::move(started)) {}
        void Dispose() override {
            if (const auto alive = coro.lock()) alive->Dispose();
        }
        bool isFinished() const override {
            const auto alive = coro.lock();
            return !alive || !alive->routine;
        }

    private:
        const std::weak_ptr<Coro> coro;
    };
    owner.Collect(Quillmoss::MakeRef<End>(weak_from_this()));
    return shared_from_this();
}

bool Coro::IsWaiting() const {
    if (!routine) return false;
    const auto* awaited = std::get_if<std::shared_ptr<Engine::Awaitable>>(&routine.waitsFor());
    return awaited && *awaited && !(*awaited)->finished();
}

std::shared_ptr<Coro> RoutineScheduler::StartCoroutine(Engine::Routine routine) {
    auto coro = std::make_shared<Coro>(std::move(routine));
    if (disposed) {
        // The caller still gets a handle, but an emptied one that never counts as finished.
        coro->Dispose();
    } else {
        coros.push_back(coro);
    }
    return coro;
}

void RoutineScheduler::StopCoroutine(std::shared_ptr<Coro> coro) {
    // Taken off the list first: dropping the frame runs destructors, which may call the scheduler
    // again.
    if (Remove(coro)) coro->Dispose();
}

void RoutineScheduler::Clear() {
    // The size is read anew each time, so a routine started by a destructor during the loop is
    // stopped too.
    for (std::size_t i = 0; i < coros.size(); ++i) StopCoroutine(coros[i]);
}

std::shared_ptr<WaitForSecondsCoro> RoutineScheduler::WaitSeconds(float seconds) {
    auto wait = waitSecondsCoros.Take();
    wait->Seconds = seconds;
    return wait;
}

std::shared_ptr<WaitForNextUpdateCoro> RoutineScheduler::WaitUpdate() {
    auto wait = waitUpdateCoros.Take();
    wait->Finished = false;
    return wait;
}

void RoutineScheduler::Update(float deltaTime) {
    if (disposed) return;
    const auto profiler = Profiler; // a routine may dispose this scheduler
    if (profiler) profiler->Scheduler.Start();

    // Waits advance before routines run, so one created by a routine first counts down in the next
    // update: 0.25 s at 0.1 s per update is over on the third.
    waitSecondsCoros.Tick(deltaTime);
    waitUpdateCoros.Tick(deltaTime);
    StepAll();

    if (profiler) profiler->Scheduler.Stop();
}

void RoutineScheduler::StepAll() {
    const std::weak_ptr alive = lifetime.token();
    // By index: new routines are appended and removed ones leave a gap, so no routine loses or repeats a
    // turn.
    for (std::size_t i = 0; i < coros.size(); ++i) {
        // Step takes its pointer by value, since a routine that starts another may reallocate the
        // vector.
        if (coros[i] && !coros[i]->IsWaiting()) Step(coros[i]);
        if (alive.expired()) return;
    }
    std::erase(coros, nullptr);
}

void RoutineScheduler::Step(std::shared_ptr<Coro> coro) {
    const std::weak_ptr alive = lifetime.token();
    try {
        if (coro->routine.Resume()) return;
    } catch (...) {
        // After an error the routine ends like one that has run out, so those waiting for it go
        // on.
        Engine::LogCurrentException("RoutineScheduler");
    }
    if (alive.expired() || !Remove(coro))
        return; // the routine has destroyed the scheduler, or stopped itself
    coro->isFinished = true;
    coro->Dispose();
}

bool RoutineScheduler::Remove(const std::shared_ptr<Coro>& coro) {
    const auto found = std::ranges::find(coros, coro);
    // Without the null check, a null handle would match a gap left by an earlier removal.
    if (!coro || found == coros.end()) return false;
    found->reset();
    return true;
}

void RoutineScheduler::Dispose() {
    if (disposed) return;
    // Set before Clear, so that a routine started by a destructor is dropped instead of scheduled.
    disposed = true;
    Clear();
    if (Profiler) Diagnostics::Profiler::ProcessorProfiler::DestroyProfiler(std::exchange(Profiler, nullptr));
}

template <class T>
std::shared_ptr<T> RoutineScheduler::WaitPool<T>::Take() {
    if (inactive.empty()) inactive.push_back(std::make_shared<T>());
    active.push_back(std::move(inactive.back()));
    inactive.pop_back();
    return active.back();
}

template <class T>
void RoutineScheduler::WaitPool<T>::Tick(float deltaTime) {
    for (std::shared_ptr<T>& wait : active) {
        // A count of one means that only the pool still holds the wait, so it can be handed out
        // again.
        if (wait.use_count() == 1) {
            inactive.push_back(std::move(wait));
        } else {
            wait->Tick(deltaTime);
        }
    }
    std::erase(active, nullptr);
}

} // namespace GameCore::Tools
