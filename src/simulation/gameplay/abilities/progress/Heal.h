/*
 * Sets the rules for healing a team-mate and serves as the base of HealSelf, which replaces the
 * targets, reach and checks but keeps the item rule.
 */
#pragma once

#include "simulation/gameplay/abilities/progress/BaseProgressAbility.h"

namespace GameCore::Common::Game::Abilities {

/// Heals a wounded team-mate.
class Heal : public BaseProgressAbility {
public:
    using BaseProgressAbility::BaseProgressAbility;

    // HealSelf narrows this to 0.5, since its target is the carrier.
    float range() const override { return 1.5f; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::heal; }
    PlayerActivity activity() const override { return PlayerActivity::Heal; }
    bool remoteWalking() const override { return true; }
    bool needsSelfStatusObject() const override { return true; }
    // Also applies to HealSelf, which names the item that is spent.
    bool NeedItemConsumingBeforeUse() const override;

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
};

} // namespace GameCore::Common::Game::Abilities
