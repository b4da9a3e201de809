/*
 * Turns the time a maniac spends on and off footsteps into a speed modifier. On the server a
 * coroutine gathers elapsed time and passes it to `Accumulate`, which moves `speedUpBonus` and
 * publishes it in `speedUp`. The listeners change only `speedUpBonus`, so a reset reaches the
 * speed at the next `Accumulate`. The coroutine and the listeners sit in `runTails` and end with
 * the run.
 */
#include "simulation/gameplay/effects/BloodRageEffect.h"

#include "reactive/operators/Map.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

#include <algorithm>
#include <utility>

namespace GameCore::Common::Game::Effects {

namespace {

constexpr float RageCheckPeriod = 0.2f;
constexpr float RageLeftAfterInterruption = 0.7f;

} // namespace

std::shared_ptr<ICell<bool>> BloodRageEffect::IsShown() { return Shared(ManiacOnAnyStep); }

std::shared_ptr<ICell<float>> BloodRageEffect::GetPropertyModifier(CharacterPropertyEnum property) {
    return property == CharacterPropertyEnum::speed ? Shared(speedUp) : nullptr;
}

void BloodRageEffect::OnServerStart() {
    Level& level = *carrier->level;
    level.scheduler.StartCoroutine(ChangeSpeed(RageCheckPeriod))->AddTo(runTails);
    // A bonus of 0.4 drops to 0.28.
    level.InterruptManiacStream.Listen([this] { speedUpBonus *= RageLeftAfterInterruption; }).AddTo(runTails);

    const auto reset = [this] { speedUpBonus = 0; };
    carrier->hitStream.Listen(reset).AddTo(runTails);
    carrier->stunned.OnChanged(reset).AddTo(runTails);
    carrier->playerEffects->GetEffect<HolyWaterEffect>()->active()->OnChanged(reset).AddTo(runTails);
}

Engine::Routine BloodRageEffect::ChangeSpeed(float period) {
    Level& level = *carrier->level;
    bool wasOnSteps = ManiacOnAnyStep.value();
    float elapsed = 0;
    while (true) {
        elapsed += level.timer.deltaTime();
        const bool onSteps = ManiacOnAnyStep.value();
        const bool changed = std::exchange(wasOnSteps, onSteps) != onSteps;
        // A step onto or off footsteps is passed on at once instead of waiting out the period.
        // `std::exchange` hands over the gathered time and restarts the count.
        if (changed || elapsed >= period) Accumulate(std::exchange(elapsed, 0.0f));
        co_yield level.scheduler.WaitUpdate();
    }
}

void BloodRageEffect::Accumulate(float seconds) {
    const float rate = ManiacOnAnyStep.value()
        ? carrier->GetProperty(CharacterPropertyEnum::steps_speedup)->value()
        : -carrier->GetProperty(CharacterPropertyEnum::steps_slowdown)->value();
    // At a rate of 0.1, a period of 0.2 s adds 0.02. The clamp keeps the bonus from going negative
    // off footsteps.
    speedUpBonus = std::clamp(speedUpBonus + rate * seconds, 0.0f, MaxSpeedUpBonus);
    speedUp.value(speedUpBonus);
}

} // namespace GameCore::Common::Game::Effects
