/*
 * Describes the opening of a gate to the progress ability base class: fixed answers about range,
 * input and display, and private hooks that supply the targets, their status, the condition for
 * being active and the start.
 */
#pragma once

#include "simulation/gameplay/abilities/progress/BaseProgressAbility.h"

namespace GameCore::Common::Game::Abilities {

/// Opens a gate, once the power is on.
class OpenGate final : public BaseProgressAbility {
public:
    using BaseProgressAbility::BaseProgressAbility;

    float range() const override { return 1.55f; }
    bool measureRangeToRect() const override { return true; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::open_gate; }
    PlayerActivity activity() const override { return PlayerActivity::Open; }
    bool remoteWalking() const override { return true; }
    bool canBeCanceledFromJoystick() const override { return true; }
    // Check_IsActive is false until the power is on. This keeps the ability on show during that
    // time, and the tag below names the message for it.
    bool showWhenDisabled() const override { return true; }
    std::string_view LocalizationTagOfDisabledAbility() const override {
        return "Map_message_abilityOpenGateDisabled";
    }

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    SharedCell<bool> Check_IsActive() override;
    void StartInner() override;
};

} // namespace GameCore::Common::Game::Abilities
