#pragma once

#include "simulation/gameplay/abilities/progress/HealSelf.h"

namespace GameCore::Common::Game::Abilities {

/// Heals the carrier in a cage.
class HealSelfLocked final : public HealSelf {
public:
    using HealSelf::HealSelf;

    /// No kit can be used in a cage, and holding one must not block the ability.
    bool startsWithoutItem() const override { return true; }

private:
    void SetAllowedStates() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    SharedCell<bool> Check_IsActive() override;
};

} // namespace GameCore::Common::Game::Abilities
