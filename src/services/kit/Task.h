#pragma once

#include "engine/core/Routine.h"

#include <functional>
#include <memory>
#include <optional>
#include <stdexcept>

namespace QuendryKit::Tools {

/// A routine with a result. Copies of a task share that result.
///
///     const Task<std::string> race = FindBestDomain(domains);
///     co_yield Engine::Start(owner, race.Execute());
///     Use(race.Result());
template <class T>
class Task {
public:
    /// Creates the routine, which receives its task to set the result.
    using Setup = std::function<Engine::Routine(Task)>;

    explicit Task(Setup work) : setup(std::move(work)) {}

    /// Every call creates a new routine.
    Engine::Routine Execute() const { return setup(*this); }

    bool IsFinished() const { return result->has_value(); }
    void SetResult(T value) const { *result = std::move(value); }
    const T& Result() const {
        if (!IsFinished()) throw std::logic_error("Result is not produced yet");
        return **result;
    }

private:
    Setup setup;
    std::shared_ptr<std::optional<T>> result = std::make_shared<std::optional<T>>();
};

} // namespace QuendryKit::Tools
