#pragma once

#include "engine/core/Routine.h"

#include <functional>
#include <memory>
#include <stdexcept>

namespace QuendryKit::Tools {

/// The result of a task that has none.
struct TaskVoid {};

/// Where the work of a task leaves its result.
template <class T>
class TaskContext {
public:
    const T& Result() const {
        if (!isReady) throw std::logic_error("Result is not produced yet");
        return result;
    }
    /// Doesn't make the result ready.
    void Result(T v) { result = std::move(v); }
    bool IsResultReady() const { return isReady; }
    void IsResultReady(bool v) { isReady = v; }
    void SetResult(T v) {
        Result(std::move(v));
        IsResultReady(true);
    }

private:
    T result{};
    bool isReady = false;
};

/// A routine with a result.
///
///     Task<std::string> race = FindBestDomain(domains);
///     co_yield Engine::Start(owner, race.Execute());
///     Use(race.Result());
template <class T>
class Task {
public:
    using Context = std::shared_ptr<TaskContext<T>>;
    /// Creates the routine that does the work.
    using Setup = std::function<Engine::Routine(Context)>;
    enum class Creation { OnExecute, AtOnce };

    /// `AtOnce` creates the routine here, so that the task does its work only once.
    explicit Task(Setup work, Creation creation = Creation::OnExecute) {
        if (creation == Creation::AtOnce)
            job = std::make_shared<Job>(work(context));
        else
            setup = std::move(work);
    }
    Task(Task&&) noexcept = default;
    Task& operator=(Task&&) noexcept = default;

    /// A task that has its result after its first step.
    static Task CreateFakeTask(T result) { return Task(std::bind_front(SetAtOnce, std::move(result))); }
    /// A task that takes over the other's result once that is there.
    static Task CreateWaitTask(const Task& other) { return Task(std::bind_front(TakeOver, other.context)); }

    Engine::Routine Execute() {
        if (setup) job = std::make_shared<Job>(setup(context));
        return Run(job);
    }
    /// Waits for the end of the work, and does it if no other routine does. Without any, it waits one frame.
    Engine::Routine WaitForCompleteness() const { return Run(job); }

    bool IsFinished() const { return context->IsResultReady(); }
    const T& Result() const { return context->Result(); }

private:
    struct Job {
        explicit Job(Engine::Routine work) : routine(std::move(work)) {}

        Engine::Routine routine;
        std::weak_ptr<void> runner;
    };

    static Engine::Routine Run(std::shared_ptr<Job> job) {
        if (!job) {
            co_yield Engine::NextFrame{};
            co_return;
        }
        while (!job->runner.expired()) co_yield Engine::NextFrame{}; // another routine does the work
        const auto runner = std::make_shared<TaskVoid>();
        job->runner = runner;
        while (job->routine.Resume()) co_yield job->routine.waitsFor();
    }
    static Engine::Routine SetAtOnce(T result, Context context) {
        context->SetResult(std::move(result));
        co_return;
    }
    static Engine::Routine TakeOver(Context other, Context own) {
        while (!other->IsResultReady()) co_yield Engine::NextFrame{};
        own->SetResult(other->Result());
    }

    Context context = std::make_shared<TaskContext<T>>();
    Setup setup;
    std::shared_ptr<Job> job;
};

} // namespace QuendryKit::Tools
