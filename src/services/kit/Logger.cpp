#include "services/kit/Logger.h"

#include "services/kit/KitContext.h"

namespace QuendryKit::Logger {

void Write(Engine::LogLevel level, std::string_view message) {
    if (level == Engine::LogLevel::Info && KitContext::Current().logMode != LoggerMode::Verbose) return;
    Engine::Log(level, "[QuendryKit] " + std::string(message));
}

} // namespace QuendryKit::Logger
