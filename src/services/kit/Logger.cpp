/*
 * Filters the kit's log lines by the mode of the current KitContext and passes the rest to the
 * engine's log with a prefix.
 */
#include "services/kit/Logger.h"

#include "services/kit/KitContext.h"

#include <stdexcept>
#include <string>

namespace QuendryKit::Logger {

void Write(Engine::LogLevel level, std::string_view message) {
    const LoggerMode mode = KitContext::Current().logMode;
    // Checked before the level, so an unknown mode throws for errors too.
    if (mode != LoggerMode::ErrorOnly && mode != LoggerMode::Verbose)
        throw std::logic_error("The kit's logger has no mode " + std::to_string(static_cast<int>(mode)));
    // Warnings pass in both modes, even in ErrorOnly.
    if (level == Engine::LogLevel::Info && mode != LoggerMode::Verbose) return;
    Engine::Log(level, "[QuendryKit] " + std::string(message));
}

} // namespace QuendryKit::Logger
