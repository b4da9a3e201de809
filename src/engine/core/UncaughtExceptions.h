#pragma once

#include <functional>
#include <string_view>

namespace Engine {

/// Logs the current exception, which left a callback or a routine, and calls the current handler.
void LogUncaughtException(std::string_view place);

/// Calls the action after each uncaught exception while it exists, on the thread of the stage. There is one
/// at a time.
class UncaughtExceptionHandler {
public:
    explicit UncaughtExceptionHandler(std::function<void()> action);
    ~UncaughtExceptionHandler();
    UncaughtExceptionHandler(const UncaughtExceptionHandler&) = delete;
    UncaughtExceptionHandler& operator=(const UncaughtExceptionHandler&) = delete;
};

} // namespace Engine
