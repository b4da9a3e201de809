#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <memory>

namespace GameCore::Data {

enum class ScreamType { Fear, Pain };

/// Travels by value, so no listener can take it from the next one.
struct Scream {
    PlayerObject* player = nullptr;
    ScreamType type = ScreamType::Fear;
    Point position;

    /// Returns a new marker at its position.
    std::shared_ptr<MinimapNotification> notification() const;
};

} // namespace GameCore::Data
