#include "app/menus/upgrades/speedup/UISpeedMachineUp.h"

#include "app/common/pictures/ColorCollection.h"
#include "app/common/pictures/MainResourcesCollection.h"
#include "app/common/text/FormatTerm.h"
#include "app/menus/upgrades/UpgradeTexts.h"
#include "config/Config.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable UISpeedMachineUp::fields = Engine::Describe<UISpeedMachineUp>("UISpeedMachineUp")
    .Extends(SpeedUpDialog::fields)
    .Field("descriptionLable", &UISpeedMachineUp::descriptionLable)
    .Field("Icon", &UISpeedMachineUp::sprMachine)
    .Field("Tint", &UISpeedMachineUp::sprBackground);
// clang-format on

void UISpeedMachineUp::ShowSubject(int id) {
    constexpr auto capacity = Data::UpgradeType::WorkbenchWeightUpgradeType;
    const Data::Role role = UpgradeTexts::RoleOfWorkbench(id);
    sprMachine->sprite(MainResourcesCollection::GetWorkbench(capacity, role));
    sprBackground->color = ColorCollection::GetLightColor(role);

    const auto& levels = Data::Config::Inst().WorkbenchWeightLevels;
    const int level = UpgradeTexts::NextLevel({capacity, id});
    const Data::WorkbenchLevel* const next = levels.Find(level);
    if (!next) return;
    descriptionLable->text(
        FormatTerm("workshop_machine_upgrade_description_weight", next->value - levels[level - 1].value));
}

} // namespace GameCore::UI
