/*
 * Uses one layout for two purposes, chosen by whether the dialog has an argument. Without one, the
 * base class runs it as the speed-up dialog of an item upgrade. With one, it reports what a
 * workbench is producing: the base's onStart is skipped, so nothing follows the upgrade slot, and
 * the countdown and buttons are set up here. Both routes show the item through ShowSubject.
 */
#include "app/menus/upgrades/speedup/UISpeedItemUp.h"

#include "app/common/kit/MenuClick.h"
#include "app/common/kit/UIUniversalButton.h"
#include "app/common/pictures/ColorCollection.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/popups/dialogs/PopupArguments.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "app/common/text/StringTools.h"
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
    // Set only in this mode; for an upgrade the code leaves the header as the layout has it.
    header->term("workshop_item_production_header");
    ShowSubject(workbench.ItemId().value());
    btnSkipTime->object()->active(false);
    // The ad button gets a production label here. Its ad handler is attached in the base's
    // onStart, which doesn't run in this mode.
    btnWatchADS->SetContent("workshop_item_production_botton", std::nullopt);
    OnMenuClick(btnWatchADS->button(), [] {});
    // Writes the time alone, as price and ad label belong to an upgrade. The base releases _tails
    // when the dialog is destroyed.
    workbench.TimeLeft()
        .Bind([this](int seconds) { timer->text(StringTools::SecondsToCooldownLocalize(seconds)); })
        .AddTo(_tails);
}

void UISpeedItemUp::ShowSubject(int id) {
    const auto* const item = Data::Config::Inst().GetItemById(id);
    // An id without a configured item leaves the labels and pictures as they were.
    if (!item) return;
    headerLabel->term(item->title());
    descriptionLable->text(TooltipManager::GetItemDescription(*item));
    sprItemIcon->sprite(MainResourcesCollection::GetItem_Icon(*item));
    sprback->color = ColorCollection::GetLightColor(item->role);
}

} // namespace GameCore::UI
