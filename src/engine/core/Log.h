#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class LogLevel { Info, Warning, Error };

/// Writes a line to the engine's log: to the standard error output, or to the current LogCapture. These
/// functions are thread-safe.
void Log(LogLevel level, std::string_view text);
void LogInfo(std::string_view text);
void LogWarning(std::string_view text);
void LogError(std::string_view text);
/// Logs the current exception as an error; `place` says where it was caught.
void LogCurrentException(std::string_view place);

/// Captures the log while it exists, for tests to read.
class LogCapture {
public:
    struct Entry {
        LogLevel level;
        std::string text;
        bool operator==(const Entry&) const = default;
    };

    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    std::vector<Entry> entries() const;
    /// The texts logged at a level, a line each.
    std::string texts(LogLevel level) const;

private:
    friend void Log(LogLevel level, std::string_view text);

    LogCapture* previous;
    std::vector<Entry> taken;
};

} // namespace Engine
