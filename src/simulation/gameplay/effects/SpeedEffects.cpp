/*
 * Supplies the cells through which speed effects act on their carrier. Asked about a property, an
 * effect answers with a live cell, or with null if it leaves that property alone. MoveSpeedEffect
 * keeps this test in one place and lets subclasses swap the source of the value through
 * SpeedModifier.
 */
#include "simulation/gameplay/effects/SpeedEffects.h"

#include "reactive/operators/Merge.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::Common::Game::Effects {

std::shared_ptr<ICell<float>> MoveSpeedEffect::GetPropertyModifier(CharacterPropertyEnum property) {
    return property == CharacterPropertyEnum::speed ? SpeedModifier() : nullptr;
}

std::shared_ptr<ICell<float>> MoveSpeedEffect::SpeedModifier() { return Shared(speed); }

std::shared_ptr<ICell<float>> AdrenalineEffect::SpeedModifier() {
    return carrier->GetProperty(CharacterPropertyEnum::adrenaline_speed);
}

void EnergyDrinkEffect::OnServerStart() {
    const auto endIfStunned = [this](PlayerState state) {
        if (state == PlayerState::Stunned) Cancel();
    };
    carrier->state.Bind(endIfStunned).AddTo(runTails);
}

std::shared_ptr<ICell<float>> ManiacSlowdownEffect::GetPropertyModifier(CharacterPropertyEnum property) {
    return property == CharacterPropertyEnum::speed ? Shared(slowdownValue) : nullptr;
}

std::shared_ptr<ICell<float>> HolyWaterEffect::GetPropertyBonus(CharacterPropertyEnum property) {
    if (property != CharacterPropertyEnum::slow) return nullptr;
    // For a duration of 4 seconds, part 0.25 is 1 second and still gives 1; part 0.5 gives 0.5 and
    // part 1 gives 0.
    return Merge(progress, durationSync, [](float part, std::int16_t value) {
        return part * ToSeconds(value) <= StandstillSeconds ? 1 : 1 - part;
    });
}

} // namespace GameCore::Common::Game::Effects
