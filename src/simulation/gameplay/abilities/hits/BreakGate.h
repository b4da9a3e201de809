/*
 * Declares the sabotage of gates, with a range of 3 and the break_gate property. Unlike BreakDoor
 * it keeps the CheckHitResult of BaseHit, which reports a success, so the gate's state and
 * distance aren't examined again when the blow falls.
 */
#pragma once

#include "simulation/gameplay/abilities/hits/BaseSabotage.h"

namespace GameCore::Common::Game::Abilities {

/// Pushes back the progress of a gate that isn't open yet.
class BreakGate final : public BaseSabotage {
public:
    using BaseSabotage::BaseSabotage;

    float range() const override { return 3; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::break_gate; }
    bool revertUIProgress() const override { return true; }
    SharedCell<float> GetProgressCell(GameInstance* target) override;

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    void Strike(float power) override;
    void ShowStrike() override;
};

} // namespace GameCore::Common::Game::Abilities
