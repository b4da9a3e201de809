#pragma once

#include "simulation/world/IRaycaster.h"

namespace GameCore::Common::Game {

/// The ray caster of a match without a scene: nothing blocks the line of sight.
class ServerRaycaster final : public IRaycaster {
public:
    VisibilityBlock Raycast(const GameInstance&, const GameInstance&, float, bool) override {
        return VisibilityBlock::None;
    }
};

} // namespace GameCore::Common::Game
