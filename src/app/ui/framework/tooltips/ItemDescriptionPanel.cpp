/*
 * Shows an item's name and description near the finger. The order matters: the texts are set
 * first, then the panel is shown and measured, and only then is its height read to place it.
 */
#include "app/ui/framework/tooltips/ItemDescriptionPanel.h"

#include "app/ui/framework/tooltips/Placement.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable ItemDescriptionPanel::fields = Engine::Describe<ItemDescriptionPanel>("ItemDescriptionPanel")
    .Field("labelItemName", &ItemDescriptionPanel::labelItemName)
    .Field("labelItemDescription", &ItemDescriptionPanel::labelItemDescription)
    .Field("distance", &ItemDescriptionPanel::distance);
// clang-format on

void ItemDescriptionPanel::Open(std::string name, std::string description, Engine::Vector3 positionOfFinger) {
    labelItemName->text(std::move(name));
    labelItemDescription->text(std::move(description));
    Engine::Widget& panel = *object()->Get<Engine::Widget>();
    Placement::ShowMeasured(panel);
    // Half the height is added so that a centred panel has its lower edge at the wanted distance:
    // with a distance of 20 and a height of 100, the middle lies 70 above the finger.
    Placement::MoveInside(panel, {positionOfFinger.x, positionOfFinger.y + distance + panel.height() / 2});
}

} // namespace GameCore::UI
