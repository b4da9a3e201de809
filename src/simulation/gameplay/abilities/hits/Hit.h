/*
 * Declares an attack that triggers by itself and doesn't require the carrier to stand. Its outcome
 * falls 0.5 seconds after the start of a cycle, and the cooldown is 2. The overrides choose the
 * targets, decide the outcome and apply it, while BaseHit drives the cycle.
 */
#pragma once

#include "simulation/gameplay/abilities/hits/BaseHit.h"
#include "tools/BalancedChanceChecker.h"

namespace GameCore::Common::Game::Abilities {

/// The maniac's attack, which starts by itself when a survivor is in range.
class Hit final : public BaseHit {
public:
    using BaseHit::BaseHit;

    void Activate(PlayerObject& player, CellsGraph& parentGraph) override;

    float range() const override { return 2.5f; }
    float prepare() const override { return 0.5f; }
    float cooldown() const override { return 2; }
    bool isAuto() const override { return true; }
    bool standingUsing() const override { return false; }
    CharacterPropertyEnum Property() const override { return CharacterPropertyEnum::hit_recover_time; }

private:
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    SharedCell<bool> Check_IsCarrierInValidState() override;

    // The power of hit_recover_time is taken as seconds, and BaseHit applies it before the outcome
    // is handled, so a miss costs as much recovery as a hit.
    float GetRecover() const override { return PropertyPower(); }
    HitResultTypes CheckHitResult(GameInstance* target) override;
    bool CheckInstant(const PlayerObject& victim) const;
    void HitResult() override;
    void Land(PlayerObject& victim, bool critical);

    // Empty until Activate, as the checker is made from the level's random source.
    std::optional<Tools::BalancedChanceChecker> dodgeChanceChecker;
};

} // namespace GameCore::Common::Game::Abilities
