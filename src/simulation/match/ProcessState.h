#pragma once

namespace GameSimulation::Core {

/// Clears all process-wide state that may point into a match. Called when a match is disposed.
void ClearProcessState();

} // namespace GameSimulation::Core
