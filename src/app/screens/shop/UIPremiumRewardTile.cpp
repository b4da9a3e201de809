/*
 * Shows the daily premium gold in a popup tile and flies it to the gold bar after a delay. While
 * the tile waits, it holds back the bar's own count through a flag; `waitingBar` is set for just
 * that time, and whoever takes it must release the bar.
 */
#include "app/screens/shop/UIPremiumRewardTile.h"

#include "app/screens/shop/UIShop_Premium.h"
#include "app/ui/framework/TilePopupManager.h"
#include "app/ui/menus/UIReferenceResources.h"
#include "backend/profile/Profile.h"
#include "engine/core/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/TextLabel.h"

#include <utility>

namespace GameCore::UI {
namespace {

/// A tile that had to wait for its turn flies gold that the bar has already counted.
void ShowProfileGold(UIReferenceResources& bar) {
    bar.SingleAccrualOfGold = false;
    // The profile may be null, in which case the bar keeps its number.
    if (const auto profile = Data::Profile::Inst().value()) bar.Gold(profile->Gold().value());
}

} // namespace

// clang-format off
const Engine::FieldTable UIPremiumRewardTile::fields = Engine::Describe<UIPremiumRewardTile>("UIPremiumRewardTile")
    .Field("Icon", &UIPremiumRewardTile::Icon)
    .Field("Count", &UIPremiumRewardTile::Count)
    .Field("flightDelay", &UIPremiumRewardTile::flightDelay);
// clang-format on

void UIPremiumRewardTile::Add() {
    const auto manager = TilePopupManager::Instance();
    const auto tile =
        Engine::Template::Load("Prefabs/UI/Shop/PremiumRewardTile").Instantiate(manager->object());
    manager->AddPopup(tile->Get<ITilePopup>());
}

void UIPremiumRewardTile::SetPopupState() {
    _count = UIShop_Premium::Description().goldDaily;
    Count->text(std::to_string(_count));
    // The reward usually arrives before the coins start.
    waitingBar = UIReferenceResources::Instance();
    waitingBar->SingleAccrualOfGold = true;
}

void UIPremiumRewardTile::onFrame() {
    flightDelay -= clock().frameTime();
    // The pointer is empty once the flight has started, so later frames don't start another.
    if (waitingBar && flightDelay <= 0) ShowRewardEffect();
}

void UIPremiumRewardTile::onDisable() {
    // A tile that is disabled before its coins start must still release the bar.
    if (waitingBar) ShowProfileGold(*std::exchange(waitingBar, nullptr));
}

void UIPremiumRewardTile::ShowRewardEffect() {
    const auto bar = std::exchange(waitingBar, nullptr);
    // The callback captures the bar and not the tile, so it doesn't depend on the tile when the
    // coins land.
    bar->FlyGold(Icon->transform().position(), _count, {}, [bar] { ShowProfileGold(*bar); });
}

} // namespace GameCore::UI
