#pragma once

namespace GameCore::Data::ProfileModel {
class Upgrade;
}

/// The one upgrade that can run in the workshop at a time: of an item's level or a workbench's capacity.
namespace GameCore::UI::WorkshopUpgrade {

/// Inactive if there is none.
const Data::ProfileModel::Upgrade& Running();
/// Opens the speed-up dialog of the running upgrade, if any.
void OfferSpeedUp();

} // namespace GameCore::UI::WorkshopUpgrade
