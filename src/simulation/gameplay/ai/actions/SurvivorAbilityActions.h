/*
 * Binds survivor actions to the abilities they use: repairing, opening gates, freeing and healing.
 * The AI_AbilityPath template looks the ability up in the bot's own set and throws if it is
 * missing, so an action can be built only for a player who has it.
 */
#pragma once

#include "simulation/gameplay/abilities/progress/Free.h"
#include "simulation/gameplay/abilities/progress/Heal.h"
#include "simulation/gameplay/abilities/progress/HealSelf.h"
#include "simulation/gameplay/abilities/progress/OpenGate.h"
#include "simulation/gameplay/abilities/progress/Repair.h"
#include "simulation/gameplay/ai/actions/AI_AbilityPath.h"

namespace GameCore::Common::Game::AI::Actions {

class AI_RepairGenerator final : public AI_AbilityPath<Abilities::Repair> {
public:
    using AI_AbilityPath::AI_AbilityPath;
    // The generator stays the target even if the ability would by now offer another one, which
    // would end the base version.
    bool finished() override { return !CanKeepUsing(); }
};

/// Opens a gate.
class AI_OpenDoor final : public AI_AbilityPath<Abilities::OpenGate> {
public:
    using AI_AbilityPath::AI_AbilityPath;
    bool Check() override { return IsPowerOn() && AI_AbilityPath::Check(); }
};

/// Opens a cage. It can't start while the prisoner is picking the lock, nor can he start while it goes on.
class AI_FreePlayer final : public AI_AbilityPath<Abilities::Free> {
public:
    using AI_AbilityPath::AI_AbilityPath;
    bool Check() override;
    bool finished() override;
};

class AI_HealPlayer final : public AI_AbilityPath<Abilities::Heal> {
public:
    using AI_AbilityPath::AI_AbilityPath;
    // Doesn't call the base version, so a period has no effect on this action.
    void Process() override;
};

class AI_HealSelfPlayer final : public AI_AbilityPath<Abilities::HealSelf> {
public:
    using AI_AbilityPath::AI_AbilityPath;
    // The distance from the maniac's spawn matters only for the start; finished doesn't look at it
    // again.
    bool Check() override { return IsFarFromManiacSpawn() && AI_AbilityPath::Check(); }
    void Process() override;
};

} // namespace GameCore::Common::Game::AI::Actions
