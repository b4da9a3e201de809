#pragma once

#include "simulation/gameplay/abilities/items/BaseItemAbility.h"

namespace GameCore::Common::Game::Abilities {

/// An item use that takes effect after a short preparation.
class BaseContiniousItemAbility : public BaseItemAbility {
protected:
    using BaseItemAbility::BaseItemAbility;

    virtual void Prepare() = 0;

private:
    static constexpr float PrepareTime = 0.25f;

    Engine::Routine ProcessInner() final;
};

} // namespace GameCore::Common::Game::Abilities
