#pragma once

#include "engine/core/Log.h"

namespace Engine {

/// Suppresses lines below a level on the standard error output. A LogCapture still receives all lines.
void PrintLogFrom(LogLevel level);

} // namespace Engine
