#pragma once

#include "tools/logging/LoggerStream.h"

#include <filesystem>

namespace GameSimulation::Utils {

/// Appends lines to a text file, which the first flush creates. Lines that can't be written stay queued.
class FileLoggerStream final : public LoggerStream {
public:
    FileLoggerStream(std::filesystem::path file, float flushPeriod);

private:
    void LogCache() override;

    std::filesystem::path path;
    bool opened = false;
};

} // namespace GameSimulation::Utils
