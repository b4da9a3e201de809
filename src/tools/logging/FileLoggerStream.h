#pragma once

#include "tools/logging/LoggerStream.h"

#include <filesystem>

namespace GameSimulation::Utils {

/// Appends its lines to a text file, which it creates with the first write-out. What the file doesn't take
/// stays queued.
class FileLoggerStream final : public LoggerStream {
public:
    FileLoggerStream(std::filesystem::path file, float flushPeriod);

private:
    void LogCache() override;

    std::filesystem::path path;
    bool opened = false;
};

} // namespace GameSimulation::Utils
