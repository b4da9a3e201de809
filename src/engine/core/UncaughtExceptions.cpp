#include "engine/core/UncaughtExceptions.h"

#include "engine/core/Log.h"

#include <utility>

namespace Engine {
namespace {

std::function<void(const std::exception_ptr&)> handle;

} // namespace

void LogUncaughtException(std::string_view place) {
    LogCurrentException(place);
    if (handle) handle(std::current_exception());
}

UncaughtExceptionHandler::UncaughtExceptionHandler(std::function<void(const std::exception_ptr&)> action) {
    handle = std::move(action);
}

UncaughtExceptionHandler::~UncaughtExceptionHandler() { handle = nullptr; }

} // namespace Engine
