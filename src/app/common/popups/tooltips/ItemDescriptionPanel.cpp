/*
 * Fills the panel with an item's texts, measures it and places it next to the finger. Positions
 * count from the parent's centre, so the sign of x tells which half the finger is in.
 */
#include "app/common/popups/tooltips/ItemDescriptionPanel.h"

#include "app/common/popups/tooltips/Placement.h"
#include "app/common/popups/tooltips/TooltipManager.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/TextLabel.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable ItemDescriptionPanel::fields = Engine::Describe<ItemDescriptionPanel>("ItemDescriptionPanel")
    .Field("labelItemName", &ItemDescriptionPanel::labelItemName)
    .Field("labelItemDescription", &ItemDescriptionPanel::labelItemDescription)
    .Field("distance", &ItemDescriptionPanel::distance);
// clang-format on

void ItemDescriptionPanel::Open(
    std::string name,
    std::string description,
    Engine::Vector3 positionOfFinger,
    ItemDescriptionDirection way) {
    labelItemName->text(std::move(name));
    labelItemDescription->text(std::move(description));
    Engine::Widget& panel = *object()->Get<Engine::Widget>();
    // Needed after the texts are set and before the size is read, which would otherwise belong to
    // the previous item.
    Placement::ShowMeasured(panel);
    const Engine::Vector2 finger{positionOfFinger.x, positionOfFinger.y};
    // The panel extends towards the middle: with a width of 300 and the finger at 100, the centre
    // is -50 and the right edge touches the finger.
    const float aside = finger.x > 0 ? -panel.width() / 2 : panel.width() / 2;
    const Engine::Vector2 shift = way == ItemDescriptionDirection::LeftRight
        ? Engine::Vector2{aside, 0}
        : Engine::Vector2{0, distance + panel.height() / 2};
    Placement::MoveInside(panel, finger + shift);
}

} // namespace GameCore::UI
