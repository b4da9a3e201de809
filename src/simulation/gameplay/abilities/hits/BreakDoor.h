/*
 * Declares the sabotage of doors, with a range of 2.5 and the break_door property. The cycle, the
 * cooldown and the repetition come from the base classes; supplied here are the choice of targets,
 * the check of a blow and its effects.
 */
#pragma once

#include "simulation/gameplay/abilities/hits/BaseSabotage.h"

namespace GameCore::Common::Game::Abilities {

/// Batters a closed door until it breaks.
class BreakDoor final : public BaseSabotage {
public:
    using BaseSabotage::BaseSabotage;

    float range() const override { return 2.5f; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::break_door; }
    bool useAnchorPoint() const override { return true; }

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    HitResultTypes CheckHitResult(GameInstance* target) override;
    void Strike(float power) override;
    void ShowStrike() override;
};

} // namespace GameCore::Common::Game::Abilities
