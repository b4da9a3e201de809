/*
 * Sets the rules of a hit with a reach of 3, whose result arrives only after the time that
 * PropertyPower() returns. Progress is run by coroutines kept per survivor, beside the use's own
 * ProcessInner.
 */
#pragma once

#include "simulation/gameplay/abilities/hits/BaseHit.h"

#include <map>

namespace GameCore::Common::Game::Abilities {

/// The maniac fills the teleport progress of a stunned survivor, whom the match then locks in a cage.
class Teleport final : public BaseHit {
public:
    using BaseHit::BaseHit;

    float range() const override { return 3; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::teleport_time; }
    bool remoteWalking() const override { return true; }
    bool UseAutoCancelTimer() const override { return false; }
    bool needReturnAfterTriggerAnotherAbility() const override { return true; }
    bool needsStatusObject() const override { return true; }

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    bool canBeSilenced() const override { return true; }

    float GetHitResultDelay() const override { return PropertyPower(); }
    Engine::Routine ProcessInner() override;
    // Survivor and time are passed by value, so a run keeps its own pair while others are in
    // progress.
    Engine::Routine TickLocalProgress(PlayerObject* survivor, float teleportTime);

    // Keyed by player pointer, so a survivor has at most one entry.
    std::map<PlayerObject*, std::shared_ptr<Tools::Coro>> progressCoros;
};

} // namespace GameCore::Common::Game::Abilities
