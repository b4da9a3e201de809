#pragma once

#include "engine/core/Routine.h"

#include <functional>
#include <vector>

namespace GameCore::UI {

/// Runs the steps in turn. After every 250 ms of work it reports the share that is done and waits a frame, so
/// that the loading bar moves, unless `sync` is set; it reports 1 at the end. `progress` may be empty.
Engine::Routine LoadInSlices(
    std::vector<std::function<void()>> steps, std::function<void(float)> progress, bool sync = false);

} // namespace GameCore::UI
