#pragma once

#include <exception>
#include <functional>
#include <string_view>

namespace Engine {

/// Logs the current exception, which left a callback or a routine, and passes it on to the current handler.
void LogUncaughtException(std::string_view place);

/// Receives the uncaught exceptions while it exists, on the thread of the stage. There is one at a time.
class UncaughtExceptionHandler {
public:
    explicit UncaughtExceptionHandler(std::function<void(const std::exception_ptr&)> action);
    ~UncaughtExceptionHandler();
    UncaughtExceptionHandler(const UncaughtExceptionHandler&) = delete;
    UncaughtExceptionHandler& operator=(const UncaughtExceptionHandler&) = delete;
};

} // namespace Engine
