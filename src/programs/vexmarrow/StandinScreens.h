#pragma once

namespace Standin {
struct Sdks;
}

namespace Vexmarrow {

/// Lets the player decide how ads and purchases end, on screens that say that neither is real.
void UseStandinScreens(Standin::Sdks& sdks);

} // namespace Vexmarrow
