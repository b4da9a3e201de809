#pragma once

#include "engine/core/Log.h"
#include "engine/core/text/Format.h"

#include <string_view>

/// The kit's lines in the engine's log. The first argument is always a format.
namespace QuendryKit::Logger {

/// Drops information unless the kit is in its verbose mode.
void Write(Engine::LogLevel level, std::string_view message);

void Log(std::string_view format, const auto&... arguments) {
    Write(Engine::LogLevel::Info, Engine::Format(format, arguments...));
}

void LogWarning(std::string_view format, const auto&... arguments) {
    Write(Engine::LogLevel::Warning, Engine::Format(format, arguments...));
}

void LogError(std::string_view format, const auto&... arguments) {
    Write(Engine::LogLevel::Error, Engine::Format(format, arguments...));
}

} // namespace QuendryKit::Logger
