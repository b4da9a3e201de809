/*
 * Sends each line to the newest LogCapture or, without one, to the standard error output. One
 * mutex guards the current capture, the printing threshold and the captured entries, so lines from
 * several threads don't mix.
 */
#include "engine/core/Log.h"

#include "engine/core/LogOutput.h"

#include <iostream>
#include <mutex>
#include <utility>

namespace Engine {
namespace {

std::mutex sync;
LogCapture* capture = nullptr;
LogLevel lowestPrinted = LogLevel::Info;

std::string_view NameOf(LogLevel level) {
    switch (level) {
    case LogLevel::Info:
        return "info";
    case LogLevel::Warning:
        return "warning";
    case LogLevel::Error:
        return "error";
    }
    return "";
}

} // namespace

void Log(LogLevel level, std::string_view text) {
    const std::lock_guard lock(sync);
    // A capture takes lines of every level; the threshold applies only to printing.
    if (capture) {
        capture->taken.push_back({level, std::string(text)});
    } else if (level >= lowestPrinted) {
        std::cerr << NameOf(level) << ": " << text << '\n';
    }
}

void PrintLogFrom(LogLevel level) {
    const std::lock_guard lock(sync);
    lowestPrinted = level;
}

void LogInfo(std::string_view text) { Log(LogLevel::Info, text); }
void LogWarning(std::string_view text) { Log(LogLevel::Warning, text); }
void LogError(std::string_view text) { Log(LogLevel::Error, text); }

void LogCurrentException(std::string_view place) {
    std::string text(place);
    try {
        // Rethrows the exception being handled to learn its type. Outside a handler this would
        // terminate the program.
        throw;
    } catch (const std::exception& error) {
        text.append(": ").append(error.what());
    } catch (...) {
        text += ": an unknown exception";
    }
    LogError(text);
}

LogCapture::LogCapture() {
    const std::lock_guard lock(sync);
    // Captures nest: the newest one receives the lines, and its destructor reinstates the one
    // before, so they must end in reverse order.
    previous = std::exchange(capture, this);
}

LogCapture::~LogCapture() {
    const std::lock_guard lock(sync);
    capture = previous;
}

std::vector<LogCapture::Entry> LogCapture::entries() const {
    const std::lock_guard lock(sync);
    return taken;
}

std::string LogCapture::texts(LogLevel level) const {
    std::string lines;
    // Loops over a copy, so the mutex, which isn't recursive, is already free here.
    for (const Entry& entry : entries()) {
        if (entry.level == level) lines.append(entry.text).append("\n");
    }
    return lines;
}

} // namespace Engine
