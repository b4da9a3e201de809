#pragma once

namespace GameCore::UI {

/// Whether the configuration offers the daily gift, the golden lockpick and the massacre potion.
bool HasFreeGifts();

} // namespace GameCore::UI
