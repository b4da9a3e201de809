/*
 * Describes the repair of a generator to the progress ability base class, including which item a
 * use consumes and when one is needed.
 */
#pragma once

#include "simulation/gameplay/abilities/progress/BaseProgressAbility.h"

namespace GameCore::Common::Game::Abilities {

/// Repairs a generator, until the power is on.
class Repair final : public BaseProgressAbility {
public:
    using BaseProgressAbility::BaseProgressAbility;

    float range() const override { return 0.9f; }
    bool measureRangeToRect() const override { return true; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::repair; }
    PlayerActivity activity() const override { return PlayerActivity::Repair; }
    bool remoteWalking() const override { return true; }
    bool canBeCanceledFromJoystick() const override { return true; }
    // The answer depends on the carrier's current effects, so it may differ from one use to the
    // next.
    bool NeedItemConsumingBeforeUse() const override;
    // Names the item by type_index, which keeps the item classes out of this header.
    std::optional<std::type_index> consumeItemOnUse() const override;

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    SharedCell<bool> Check_IsActive() override;
};

} // namespace GameCore::Common::Game::Abilities
