#include "backend/common/Log.h"

#include "engine/core/Log.h"

namespace GameCore::Log {

void Write(std::string_view text) {
    if (is_write) Engine::LogInfo(text);
}

void WriteError(std::string_view text) {
    if (!is_write) return;
    Engine::LogError(text);
    screenLineAdded.Raise(text);
}

} // namespace GameCore::Log
