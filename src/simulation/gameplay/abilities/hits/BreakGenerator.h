/*
 * Declares the sabotage of generators under repair, with a range of 1.9 and the break_generator
 * property. CheckHitResult stays that of BaseHit and ShowStrike stays empty, so the effects of a
 * blow come from Strike, which runs only where the outcome is decided.
 */
#pragma once

#include "simulation/gameplay/abilities/hits/BaseSabotage.h"

namespace GameCore::Common::Game::Abilities {

/// Wears down the repair progress of a generator until it explodes.
class BreakGenerator final : public BaseSabotage {
public:
    using BaseSabotage::BaseSabotage;

    float range() const override { return 1.9f; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::break_generator; }
    bool revertUIProgress() const override { return true; }
    SharedCell<float> GetProgressCell(GameInstance* target) override;

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    void Strike(float power) override;
};

} // namespace GameCore::Common::Game::Abilities
