/*
 * Lowers the multiplier step by step in a server coroutine, over a random period. `runTails` stops
 * the coroutine before `OnServerCancel` puts the multiplier back to 1, so a late step can't lower
 * it again.
 */
#include "simulation/gameplay/effects/BrokenHeartEffect.h"

#include "reactive/operators/Map.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore::Common::Game::Effects {

namespace {

constexpr float MinDampingPeriod = 2;
constexpr float MaxDampingPeriod = 5;
/// Each update counts as this many seconds of the period, however long it took.
constexpr float DampingStep = 0.2f;

} // namespace

std::shared_ptr<ICell<float>> BaseBrokenHeartEffect::fearMultiplier() const { return Shared(multiplier); }

void BaseBrokenHeartEffect::OnServerStart() {
    Level& level = *carrier->level;
    const float period = level.random.GetRandomFromRange(MinDampingPeriod, MaxDampingPeriod);
    level.scheduler.StartCoroutine(SlowDampFear(period))->AddTo(runTails);
}

Engine::Routine BaseBrokenHeartEffect::SlowDampFear(float period) {
    for (float timer = period; timer > 0; timer -= DampingStep) {
        // With a period of 4, each update takes off 0.05, and about 20 updates reach 0.
        multiplier.value(multiplier.value() - DampingStep / period);
        co_yield carrier->level->scheduler.WaitUpdate();
    }
    // Clears what float rounding leaves over.
    multiplier.value(0);
}

} // namespace GameCore::Common::Game::Effects
