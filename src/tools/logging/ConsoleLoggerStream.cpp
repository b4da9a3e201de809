/*
 * Writes queued messages to the console in order, and keeps them while there is none.
 */
#include "tools/logging/ConsoleLoggerStream.h"

#include <utility>

namespace GameSimulation::Utils {

void ConsoleLoggerStream::Console(IConsole* v) {
    const bool first = !std::exchange(console, v);
    if (first) LogCache();
}

void ConsoleLoggerStream::LogCache() {
    while (console && !cache.empty()) {
        const Entry entry = std::move(cache.front());
        // Removed before the call, so a flush from within Log can't repeat it.
        cache.pop_front();
        console->Log(BuildLog(entry));
    }
}

} // namespace GameSimulation::Utils
