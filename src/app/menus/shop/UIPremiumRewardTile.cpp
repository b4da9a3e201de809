#include "app/menus/shop/UIPremiumRewardTile.h"

#include "app/common/popups/toasts/TilePopupManager.h"
#include "app/common/resourcebar/UIReferenceResources.h"
#include "app/menus/shop/UIShop_Premium.h"
#include "config/Offers.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/scene/templates/Template.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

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
}

void UIPremiumRewardTile::onStart() {
    Engine::CallLater(this, Engine::Seconds{flightDelay}, [this] { ShowRewardEffect(); });
}

void UIPremiumRewardTile::ShowRewardEffect() {
    UIReferenceResources::Instance()->FlyGold(Icon->transform().position(), _count);
}

} // namespace GameCore::UI
