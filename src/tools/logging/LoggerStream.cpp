/*
 * Filters messages by their flags, queues them with their time, and has the derived class write
 * the queue through LogCache. That happens inside Log, or in a coroutine on the scheduler once per
 * period.
 */
#include "tools/logging/LoggerStream.h"

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"
#include "tools/Extensions.h"

#include <algorithm>

namespace GameSimulation::Utils {

using GameCore::Tools::RoutineScheduler;

// The coroutine uses this object, so it has to end first. Entries still queued are dropped; only
// Dispose writes them.
LoggerStream::~LoggerStream() { StopFlushing(); }

void LoggerStream::Log(const TextFunction& text, std::span<const LogSettings> flags) {
    if (disposed || !Accepts(flags)) return;
    cache.push_back({Engine::LocalNow(), text()});
    // A scheduler that has been destroyed leaves its coroutine handle set, hence the test of the
    // weak pointer too.
    if (!flushing || scheduler.expired() || period == 0) LogCache();
}

bool LoggerStream::Accepts(std::span<const LogSettings> flags) const {
    using enum LogSettings;
    // A message without flags passes whatever the settings are, since all_of is true for an empty
    // range.
    return std::ranges::all_of(flags, [this](LogSettings flag) {
        switch (flag) {
        case Default:
            return true;
        case Min:
        case Low:
        case Normal:
        case High:
        case Max:
            return flag <= (settings & (Min | Low | Normal | High | Max)); // the highest bit decides
        default:
            return (flag & settings) != None;
        }
    });
}

void LoggerStream::LogToConsolePeriod(float v) { period = std::max(v, 0.0f); }

void LoggerStream::Scheduler(RoutineScheduler* v) {
    // Setting the same scheduler again keeps the running wait. Null always goes on, even if none
    // was set.
    if (v && v == Scheduler()) return;
    StopFlushing();
    if (v) {
        scheduler = v->AsWeak();
        flushing = v->StartCoroutine(LogCoro(v));
    } else {
        scheduler.reset();
        LogCache();
    }
}

void LoggerStream::Dispose() {
    if (disposed) return;
    // Set before the last flush, so that a message logged while it runs is refused.
    disposed = true;
    StopFlushing();
    LogCache();
    cache.clear(); // of a console stream that had no console
}

std::string LoggerStream::BuildLog(const Entry& entry) {
    // Leaves the time since midnight: 26 hours after the epoch gives 02:00.
    const std::chrono::hh_mm_ss time(entry.time - std::chrono::floor<std::chrono::days>(entry.time));
    return Engine::Format(
        "{0:00}:{1:00}:{2:00}.{3}: {4}",
        time.hours().count(),
        time.minutes().count(),
        time.seconds().count(),
        time.subseconds().count(),
        entry.text);
}

Engine::Routine LoggerStream::LogCoro(RoutineScheduler* runner) {
    while (true) {
        // The period is read anew in each round, so a change takes effect after the current wait.
        co_yield runner->WaitSeconds(period);
        try {
            LogCache();
        } catch (...) {
            Engine::LogCurrentException("LoggerStream"); // retried in the next period
        }
    }
}

void LoggerStream::StopFlushing() { GameCore::Tools::Extensions::DisposeSafe(flushing); }

} // namespace GameSimulation::Utils
