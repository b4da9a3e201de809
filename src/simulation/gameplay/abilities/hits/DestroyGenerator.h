#pragma once

#include "simulation/gameplay/abilities/hits/BaseSabotage.h"

namespace GameCore::Common::Game::Abilities {

/// Destroys a repaired generator while the power is still off. A skill must allow it.
class DestroyGenerator final : public BaseSabotage {
public:
    using BaseSabotage::BaseSabotage;

    float range() const override { return 1.9f; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::break_generator; }
    SharedCell<float> GetProgressCell(GameInstance* target) override;

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    SharedCell<bool> Check_IsActive() override;
    void Strike(float power) override;
};

} // namespace GameCore::Common::Game::Abilities
