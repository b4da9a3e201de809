#include "app/screens/upgrades/speedup/UISpeedItemUp.h"

#include "app/client/resources/ColorCollection.h"
#include "app/client/resources/MainResourcesCollection.h"
#include "app/ui/framework/TooltipManager.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISpeedItemUp::fields = Engine::Describe<UISpeedItemUp>("UISpeedItemUp")
    .Extends(SpeedUpDialog::fields)
    .Field("headerLabel", &UISpeedItemUp::headerLabel)
    .Field("descriptionLable", &UISpeedItemUp::descriptionLable)
    .Field("Icon", &UISpeedItemUp::sprItemIcon)
    .Field("Tint", &UISpeedItemUp::sprback);
// clang-format on

void UISpeedItemUp::ShowSubject(int id) {
    const auto* const item = Data::Config::Inst().GetItemById(id);
    if (!item) return;
    headerLabel->term(item->title());
    descriptionLable->text(TooltipManager::GetItemDescription(*item));
    sprItemIcon->sprite(MainResourcesCollection::GetItem_Icon(*item));
    sprback->color = ColorCollection::GetLightColor(item->role);
}

} // namespace GameCore::UI
