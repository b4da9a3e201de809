/*
 * Reads from a common config property whether there are free gifts; one exact group number means
 * yes, and any other means no.
 */
#include "app/ui/menus/FreeGifts.h"

#include "config/Config.h"

namespace GameCore::UI {

bool HasFreeGifts() {
    constexpr auto giftGroup = Data::CommonProp{33};
    constexpr int groupWithGifts = 2;
    return Data::Config::Inst().GetCommonProp(giftGroup) == groupWithGifts;
}

} // namespace GameCore::UI
