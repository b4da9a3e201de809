/*
 * Shows one item in the speed-up dialog, in one of two modes chosen at the start. Given a
 * SpeedItemUpDTO, the dialog presents the production on that workbench, with a running timer and
 * without the skip button; otherwise the base class does its usual start. The item's texts, icon
 * and tint go through ShowSubject, which finds the item in the config by its id.
 */
#include "app/screens/upgrades/speedup/UISpeedItemUp.h"

#include "app/client/flow/StringTools.h"
#include "app/client/resources/ColorCollection.h"
#include "app/client/resources/MainResourcesCollection.h"
#include "app/ui/framework/PopupArguments.h"
#include "app/ui/framework/TooltipManager.h"
#include "app/ui/kit/MenuClick.h"
#include "app/ui/kit/UIUniversalButton.h"
#include "backend/model/workshop/Workbench.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISpeedItemUp::fields = Engine::Describe<UISpeedItemUp>("UISpeedItemUp")
    .Extends(SpeedUpDialog::fields)
    .Field("Title", &UISpeedItemUp::header)
    .Field("headerLabel", &UISpeedItemUp::headerLabel)
    .Field("descriptionLable", &UISpeedItemUp::descriptionLable)
    .Field("Icon", &UISpeedItemUp::sprItemIcon)
    .Field("Tint", &UISpeedItemUp::sprback);
// clang-format on

void UISpeedItemUp::onStart() {
    const auto* const production = DTO<SpeedItemUpDTO>();
    production ? ShowProduction(*production->Workbench) : SpeedUpDialog::onStart();
}

void UISpeedItemUp::ShowProduction(const Data::ProfileModel::Workbench& workbench) {
    header->term("workshop_item_production_header");
    ShowSubject(workbench.ItemId().value());
    btnSkipTime->object()->active(false);
    btnWatchADS->SetContent("workshop_item_production_botton", std::nullopt);
    OnMenuClick(btnWatchADS->button(), [] {});
    // The label follows the workbench's cell from here on, so nothing has to poll the time left.
    workbench.TimeLeft()
        .Bind([this](int seconds) { timer->text(StringTools::SecondsToCooldownLocalize(seconds)); })
        .AddTo(_tails);
}

void UISpeedItemUp::ShowSubject(int id) {
    const auto* const item = Data::Config::Inst().GetItemById(id);
    // An id that the config doesn't know leaves the labels and images as they were.
    if (!item) return;
    headerLabel->term(item->title());
    descriptionLable->text(TooltipManager::GetItemDescription(*item));
    sprItemIcon->sprite(MainResourcesCollection::GetItem_Icon(*item));
    sprback->color = ColorCollection::GetLightColor(item->role);
}

} // namespace GameCore::UI
