#pragma once

#include <SDL.h>
#include <stdexcept>
#include <string>

namespace Engine {

/// Throws SDL's last error unless `succeeded`.
inline void RequireSdl(bool succeeded, const std::string& action) {
    if (!succeeded) throw std::runtime_error("Can't " + action + ": " + SDL_GetError());
}

} // namespace Engine
