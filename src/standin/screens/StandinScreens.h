#pragma once

namespace Standin {

struct Sdks;

/// Lets the player decide how ads and purchases end, on screens that say that neither is real.
void UseStandinScreens(Sdks& sdks);

} // namespace Standin
