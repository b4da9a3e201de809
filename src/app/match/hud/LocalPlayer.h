#pragma once

#include "simulation/fwd.h"

namespace GameCore::UI {

/// Returns the local player once its start timer has run out, and null before that or outside a match. The
/// controls that act on the match ignore taps without one.
Data::PlayerObject* StartedLocalPlayer();

} // namespace GameCore::UI
