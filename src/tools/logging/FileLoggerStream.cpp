/*
 * Writes the whole queue with a single append.
 */
#include "tools/logging/FileLoggerStream.h"

#include "engine/core/Files.h"

#include <utility>

namespace GameSimulation::Utils {

FileLoggerStream::FileLoggerStream(std::filesystem::path file, float flushPeriod)
    : LoggerStream(flushPeriod), path(std::move(file)) {}

void FileLoggerStream::LogCache() {
    // The first flush goes on even with an empty queue, so that the file gets created.
    if (path.empty() || (opened && cache.empty())) return;
    std::string lines;
    for (const Entry& entry : cache) lines.append(BuildLog(entry)).append("\n");
    Engine::Files::Append(path, lines);
    // Cleared only after the append, so an exception there keeps the lines.
    cache.clear();
    opened = true;
}

} // namespace GameSimulation::Utils
