#pragma once

#include "simulation/gameplay/abilities/progress/Heal.h"

namespace GameCore::Common::Game::Abilities {

/// Heals the carrier, while a first aid kit, an effect or a skill allows it and no team-mate is at it.
class HealSelf : public Heal {
public:
    using Heal::Heal;

    float range() const override { return 0.5f; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::heal_self; }
    bool canBeCanceledFromJoystick() const override { return true; }
    bool needsSelfStatusObject() const override { return false; }
    std::optional<std::type_index> consumeItemOnUse() const override;
    /// The kit itself allows the use, so it would otherwise heal without being spent.
    bool startsWithoutItem() const override { return false; }

private:
    void SetAllowedStates() override;
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    SharedCell<bool> Check_IsCarrierInValidState() override;
    SharedCell<bool> Check_IsActive() override;
};

} // namespace GameCore::Common::Game::Abilities
