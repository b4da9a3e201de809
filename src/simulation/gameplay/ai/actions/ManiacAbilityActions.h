#pragma once

#include "simulation/gameplay/abilities/hits/BreakDoor.h"
#include "simulation/gameplay/abilities/hits/BreakGenerator.h"
#include "simulation/gameplay/abilities/hits/Teleport.h"
#include "simulation/gameplay/ai/actions/AI_AbilityPath.h"

namespace GameCore::Common::Game::AI::Actions {

/// Breaks a door. It gives up when it is started twice in a row for the same one.
class AI_DestroyDoor final : public AI_AbilityPath<Abilities::BreakDoor> {
public:
    using AI_AbilityPath::AI_AbilityPath;
    bool finished() override;

private:
    void PrepareInner() override;

    const GameInstance* lastDoor = nullptr;
};

/// Undoes the repairs on a generator.
class AI_DestroyGenerator final : public AI_AbilityPath<Abilities::BreakGenerator> {
public:
    using AI_AbilityPath::AI_AbilityPath;
    bool Check() override { return !IsPowerOn() && AI_AbilityPath::Check(); }
    void Process() override { BreakDoorInTheWay(); }
    bool finished() override { return !CanKeepUsing() || !IsTargetValid(); }
};

/// Sends a stunned survivor to a cage.
class AI_TeleportSurvivor final : public AI_AbilityPath<Abilities::Teleport> {
public:
    using AI_AbilityPath::AI_AbilityPath;
    void Process() override { BreakDoorInTheWay(); }
    bool finished() override;

private:
    GameInstance* GetTarget() override;
};

} // namespace GameCore::Common::Game::AI::Actions
