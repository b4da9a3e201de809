#pragma once

#include "engine/core/Log.h"

namespace Engine {

/// Keeps the lines below a level off the standard error output. A LogCapture still gets all of them.
void PrintLogFrom(LogLevel level);

} // namespace Engine
