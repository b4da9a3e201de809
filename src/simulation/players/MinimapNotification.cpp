/*
 * Builds and compares minimap markers and derives cells from them. A marker holds its place as a
 * cell, a constant one for a fixed point, and this decides how two markers are compared. Direction
 * and distance merge that cell with the player's position, and the band is mapped from the
 * distance.
 */
#include "simulation/players/MinimapNotification.h"

#include "reactive/cells/StaticCell.h"
#include "reactive/operators/Map.h"
#include "reactive/operators/Merge.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Data {

namespace {

bool IsFixed(const ICell<Point>* position) { return dynamic_cast<const StaticCell<Point>*>(position); }

} // namespace

// A bound belongs to the next band: 4.9 is Disabled, 5 is Near, 20 is Mid. From 50 on it is Far,
// beyond 100 too.
MinimapDistance BandOf(float distance) {
    using enum MinimapDistance;
    for (const MinimapDistance band : {Disabled, Near, Mid}) {
        if (distance < static_cast<float>(band)) return band;
    }
    return Far;
}

std::string_view ToText(MinimapDistance band) {
    using enum MinimapDistance;
    return band == Disabled ? "Disabled" : band == Near ? "Near" : band == Mid ? "Mid" : "Far";
}

std::shared_ptr<MinimapNotification>
MinimapNotification::At(Point point, MinimapEvent event, std::string textKey) {
    auto marker = std::make_shared<MinimapNotification>();
    marker->minimapEvent = event;
    marker->position = std::make_shared<StaticCell<Point>>(point);
    marker->tag = std::move(textKey);
    return marker;
}

bool MinimapNotification::IsSameMarker(const MinimapNotification& other) const {
    if (minimapEvent != other.minimapEvent) return false;
    // `At` makes a new cell for each marker, so fixed places are compared by value; others match
    // only if they share the cell.
    const bool bothFixed = IsFixed(position.get()) && IsFixed(other.position.get());
    return bothFixed ? position->value() == other.position->value() : position == other.position;
}

std::shared_ptr<ICell<float>> MinimapNotification::GetDirectionCell(const PlayerObject& carrier) const {
    return Merge(carrier.position, position, [](Point from, Point to) { return from.Direction(to); });
}

std::shared_ptr<ICell<float>> MinimapNotification::GetDistanceCell(const PlayerObject& carrier) const {
    return Merge(carrier.position, position, [](Point from, Point to) { return from.Distance(to); });
}

std::shared_ptr<ICell<MinimapDistance>>
MinimapNotification::GetMinimapDistanceCell(const PlayerObject& carrier) const {
    return Quillmoss::Map(GetDistanceCell(carrier), &BandOf);
}

} // namespace GameCore::Data
