#pragma once

#include "simulation/fwd.h"

#include <string>

namespace GameCore::Data {

/// The start of a throw, for the views to animate.
struct ThrowInfo {
    std::string model; ///< the name of the item
    bool explosion = false;
    GameInstance* from = nullptr;
    GameInstance* to = nullptr;
};

std::string ToText(const ThrowInfo& info);

} // namespace GameCore::Data
