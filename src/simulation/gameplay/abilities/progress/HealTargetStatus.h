#pragma once

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/gameplay/abilities/PlayerAbilities.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::Abilities {

/// A wounded survivor who holds still. The statuses of healing oneself differ in who is a valid target.
class HealTargetStatus : public TargetStatusOf<PlayerObject> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override {
        return MergeAllTrue(
            Is(object().state, PlayerState::Wounded), Is(object().playerAbilities->CurrentAbility, nullptr));
    }
    SharedCell<bool> Check_IsDone() final { return Is(object().state, PlayerState::Normal); }
    SharedCell<float> Check_Progress() final { return Shared(object().healProgress); }
};

} // namespace GameCore::Common::Game::Abilities
