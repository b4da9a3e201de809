#pragma once

#include "tools/logging/LoggerStream.h"

#include <string_view>

namespace GameSimulation::Utils {

class IConsole {
public:
    virtual ~IConsole() = default;
    virtual void Log(std::string_view line) = 0;
};

class ConsoleLoggerStream final : public LoggerStream {
public:
    /// The console outlives the stream.
    ConsoleLoggerStream(IConsole* output, float flushPeriod) : LoggerStream(flushPeriod), console(output) {}
    explicit ConsoleLoggerStream(float flushPeriod) : ConsoleLoggerStream(nullptr, flushPeriod) {}

    IConsole* Console() const { return console; }
    /// Messages are queued until a console is set, and then written at once.
    void Console(IConsole* v);

private:
    void LogCache() override;

    IConsole* console;
};

} // namespace GameSimulation::Utils
