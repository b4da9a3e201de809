#pragma once

#include "simulation/fwd.h"
#include "tools/geometry/Point.h"

#include <memory>

namespace GameCore::Data {

enum class ScreamType { Fear, Pain };

/// A survivor's scream. It is sent by value, so every listener reads the same record.
struct Scream {
    PlayerObject* player = nullptr;
    ScreamType type = ScreamType::Fear;
    Point position;

    /// Returns a new marker at its position.
    std::shared_ptr<MinimapNotification> notification() const;
};

} // namespace GameCore::Data
