#pragma once

#include "engine/core/time/TimeSource.h"
#include "tools/RoutineScheduler.h"
#include "tools/logging/LogSettings.h"

#include <deque>
#include <functional>
#include <memory>
#include <span>
#include <string>

namespace GameSimulation::Utils {

/// An output of the match logger. It queues the messages that its settings accept and flushes them once per
/// period, or at once if it has no scheduler or period. Write errors are thrown to the caller, or logged if
/// the scheduler flushed.
class LoggerStream {
public:
    using TextFunction = std::function<std::string()>;

    virtual ~LoggerStream();
    LoggerStream(const LoggerStream&) = delete;
    LoggerStream& operator=(const LoggerStream&) = delete;

    /// A message passes when it isn't more detailed than the settings, and each of its channels is among
    /// them. Only then is its text made.
    void Log(const TextFunction& text, std::span<const LogSettings> flags);

    LogSettings Settings() const { return settings; }
    void Settings(LogSettings v) { settings = v; }

    float LogToConsolePeriod() const { return period; } ///< seconds
    void LogToConsolePeriod(float v);

    GameCore::Tools::RoutineScheduler* Scheduler() const { return scheduler.lock().get(); }
    /// Setting null flushes the queue.
    void Scheduler(GameCore::Tools::RoutineScheduler* v);

    /// Flushes the queue. The stream accepts no more messages.
    void Dispose();
    bool Disposed() const { return disposed; }

protected:
    struct Entry {
        Engine::LocalTime time;
        std::string text;
    };

    explicit LoggerStream(float flushPeriod) : period(flushPeriod) {}

    /// Writes the queued messages, and empties the queue.
    virtual void LogCache() = 0;
    /// The line of an entry.
    static std::string BuildLog(const Entry& entry);

    std::deque<Entry> cache;

private:
    bool Accepts(std::span<const LogSettings> flags) const;
    Engine::Routine LogCoro(GameCore::Tools::RoutineScheduler* runner);
    void StopFlushing();

    LogSettings settings = LogSettings::None;
    float period;
    std::weak_ptr<GameCore::Tools::RoutineScheduler> scheduler;
    std::shared_ptr<GameCore::Tools::Coro> flushing;
    bool disposed = false;
};

} // namespace GameSimulation::Utils
