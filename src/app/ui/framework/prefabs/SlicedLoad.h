#pragma once

#include "engine/core/Routine.h"

#include <functional>
#include <string>
#include <vector>

namespace GameCore::UI {

/// Calls `load` for each name. After every 250 ms of work it reports the share that is done and waits a
/// frame, so that the loading bar moves; it reports 1 at the end. `progress` may be empty.
Engine::Routine LoadInSlices(
    std::vector<std::string> names,
    std::function<void(const std::string&)> load,
    std::function<void(float)> progress);

} // namespace GameCore::UI
