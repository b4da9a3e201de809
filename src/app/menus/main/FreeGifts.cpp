/*
 * Grants the free gifts only when the configured ads group is 2.
 */
#include "app/menus/main/FreeGifts.h"

#include "config/Config.h"

namespace GameCore::UI {

bool HasFreeGifts() {
    constexpr int groupWithGifts = 2;
    return Data::Config::Inst().GetCommonProp(Data::AdsGroupAB) == groupWithGifts;
}

} // namespace GameCore::UI
