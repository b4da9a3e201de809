#pragma once

#include "simulation/fwd.h"

#include <memory>
#include <string>
#include <string_view>

namespace GameCore::Data {

enum class MinimapEvent { Compass, Explode, ScreamFear, ScreamPain, Gate };
enum class MinimapDistanceMode { NoDistance, RangeDistance, ActualDistance };
/// Each value is the upper bound of its band, in map units.
enum class MinimapDistance { Disabled = 5, Near = 20, Mid = 50, Far = 100 };

MinimapDistance BandOf(float distance);
std::string_view ToText(MinimapDistance band);

/// A marker on the minimap. All players who see it share it, and each of them counts its time down.
struct MinimapNotification {
    MinimapEvent minimapEvent = MinimapEvent::Compass;
    MinimapDistanceMode distanceMode = MinimapDistanceMode::NoDistance;
    std::shared_ptr<ICell<Point>> position;
    float time = 0;        ///< seconds left
    float delay = 0;       ///< seconds before `time` starts to run
    std::string tag;       ///< the key of its localised text
    std::int32_t info = 0; ///< of a scream: the id of the character

    /// Returns a new marker at a fixed point, without a distance.
    static std::shared_ptr<MinimapNotification> At(Point point, MinimapEvent event, std::string textKey);

    /// Whether both mark the same event, at the same fixed point or on the same moving object.
    bool IsSameMarker(const MinimapNotification& other) const;
    /// The higher ones are listed first.
    int Priority() const { return minimapEvent == MinimapEvent::Compass ? 100 : 0; }

    // These return a new cell, as seen from the player.
    std::shared_ptr<ICell<float>> GetDirectionCell(const PlayerObject& carrier) const;
    std::shared_ptr<ICell<float>> GetDistanceCell(const PlayerObject& carrier) const;
    std::shared_ptr<ICell<MinimapDistance>> GetMinimapDistanceCell(const PlayerObject& carrier) const;
};

} // namespace GameCore::Data
