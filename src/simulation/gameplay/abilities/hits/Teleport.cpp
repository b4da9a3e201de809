/*
 * Lifts a stunned survivor and fills teleportProgress over the time of the hit's delay.
 * ProcessInner replaces the cycle of BaseHit: it holds the maniac, announces the special action,
 * and waits for the progress and then for the outcome. The progress runs detached, with one
 * coroutine kept for each survivor.
 */
#include "simulation/gameplay/abilities/hits/Teleport.h"

#include "simulation/gameplay/abilities/BaseAbilityTargetStatus.h"
#include "simulation/gameplay/abilities/Checks.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerStat.h"
#include "simulation/world/Level.h"

#include <algorithm>

namespace GameCore::Common::Game::Abilities {

namespace {

class TeleportTargetStatus final : public TargetStatusOf<PlayerObject> {
public:
    using TargetStatusOf::TargetStatusOf;

private:
    SharedCell<bool> Check_IsTargetValid() override { return Is(object().state, PlayerState::Stunned); }
    SharedCell<bool> Check_IsDone() override { return Is(object().state, PlayerState::Locked); }
    SharedCell<float> Check_Progress() override { return Shared(object().teleportProgress); }
};

} // namespace

std::vector<GameInstance*> Teleport::CollectTargets() { return AsTargets(level()->survivors()); }

std::shared_ptr<IAbilityTargetStatus>
Teleport::CreateAbilityTargetStatus(GameInstance* target, CellsGraph& parentGraph) {
    return std::make_shared<TeleportTargetStatus>(*this, target, parentGraph);
}

Engine::Routine Teleport::ProcessInner() {
    constexpr float liftAnimationTime = 3;
    const float teleportTime = GetHitResultDelay();
    // The lift needs its 3 seconds, so a teleport of 2 still holds the maniac for 3, while one of
    // 5 holds for 5.
    carrier->Recover(std::max(teleportTime, liftAnimationTime));
    carrier->specialActionStream.Send("Evil Lift");

    // Once lifted, the survivor goes to the cage even if the maniac is interrupted.
    auto* const survivor = static_cast<PlayerObject*>(currentTarget());
    // Through the reference the assignment below reaches the stored entry, where the next use on
    // this survivor finds it.
    std::shared_ptr<Tools::Coro>& progressCoro = progressCoros[survivor];
    scheduler().StopCoroutine(progressCoro); // that of an interrupted use would fill the same bar
    progressCoro = StartDetached(TickLocalProgress(survivor, teleportTime));
    co_yield progressCoro;
    if (awaitsOutcome()) co_yield StartForUse(WaitForOutcome());

    Credit(Stats::PlayerStat::ManiacCatch);
    HitResult();
}

Engine::Routine Teleport::TickLocalProgress(PlayerObject* survivor, float teleportTime) {
    auto& progress = survivor->teleportProgress;
    // The loop starts from the progress already reached, so a survivor at 0.4 needs only 0.6 of
    // teleportTime.
    while (progress.value() < 1) {
        progress.value(progress.value() + deltaTime() / teleportTime);
        co_yield scheduler().WaitUpdate();
    }
}

} // namespace GameCore::Common::Game::Abilities
