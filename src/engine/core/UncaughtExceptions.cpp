/*
 * Holds one action for the whole process: a handler object installs it and its destructor clears
 * it, without restoring an earlier one.
 */
#include "engine/core/UncaughtExceptions.h"

#include "engine/core/Log.h"

#include <utility>

namespace Engine {
namespace {

std::function<void()> handle;

} // namespace

void LogUncaughtException(std::string_view place) {
    LogCurrentException(place);
    if (handle) handle();
}

UncaughtExceptionHandler::UncaughtExceptionHandler(std::function<void()> action) {
    handle = std::move(action);
}

UncaughtExceptionHandler::~UncaughtExceptionHandler() { handle = nullptr; }

} // namespace Engine
