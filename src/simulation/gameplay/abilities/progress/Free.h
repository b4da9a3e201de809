/*
 * Sets the reach and display rules for freeing a prisoner; the run itself, including the actor
 * bookkeeping, comes from BaseProgressAbility.
 */
#pragma once

#include "simulation/gameplay/abilities/progress/BaseProgressAbility.h"

namespace GameCore::Common::Game::Abilities {

/// Frees a team-mate from a cage.
class Free final : public BaseProgressAbility {
public:
    using BaseProgressAbility::BaseProgressAbility;

    float range() const override { return 1; }
    // The reach of 1 is taken to the cage's rectangle, so standing at any side counts the same
    // despite its size.
    bool measureRangeToRect() const override { return true; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::free; }
    PlayerActivity activity() const override { return PlayerActivity::Free; }
    bool needsSelfStatusObject() const override { return true; }

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
};

} // namespace GameCore::Common::Game::Abilities
