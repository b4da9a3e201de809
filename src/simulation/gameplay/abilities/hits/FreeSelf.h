#pragma once

#include "simulation/gameplay/abilities/hits/BaseHit.h"

namespace GameCore::Common::Game::Abilities {

/// A caged survivor's try to pick the lock. Each failure raises the chance of the next try.
class FreeSelf final : public BaseHit {
public:
    using BaseHit::BaseHit;

    /// The chance of the next try; from 1 on it is certain.
    const SharedCell<float>& Chance() { return chance.Get(*this, &FreeSelf::ChanceByAttempts); }

    float range() const override { return 2; }
    PlayerActivity activity() const override { return PlayerActivity::Free; }
    bool UseAutoCancelTimer() const override { return false; }
    bool needsStatusObject() const override { return true; }
    bool showWhenDisabled() const override { return true; }
    std::string_view LocalizationTagOfDisabledAbility() const override;

private:
    void SetAllowedStates() override;
    std::vector<GameInstance*> CollectTargets() override;
    std::shared_ptr<IAbilityTargetStatus>
    CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) override;
    SharedCell<bool> Check_CanUseAbility() override;
    SharedCell<bool> Check_IsActive() override;
    SharedCell<float> ChanceByAttempts();

    Engine::Routine ProcessInner() override;
    Engine::Routine TickLocalProgress(Cage* cage);
    HitResultTypes CheckHitResult(GameInstance* target) override;
    void HitResult() override;
    void Release(Cage& cage);

    Cell<int> attempts; // failures since the last success
    LazyCell<float> chance;
    std::shared_ptr<Tools::Coro> progressCoro;
};

} // namespace GameCore::Common::Game::Abilities
