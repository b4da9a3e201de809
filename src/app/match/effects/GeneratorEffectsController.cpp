/*
 * Runs the effects of a broken generator. Play and Stop switch the lamp and the smoke, and the
 * smoke's playing state doubles as the switch for onFrame, which counts down to the next spark
 * only while it plays.
 */
#include "app/match/effects/GeneratorEffectsController.h"

#include "app/common/audio/AudioManager.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/particles/ParticleSystem.h"
#include "engine/scene/templates/Describe.h"
#include "tools/Extensions.h"

namespace GameCore {

const Engine::FieldTable GeneratorEffectsController::fields =
    Engine::Describe<GeneratorEffectsController>("GeneratorEffectsController")
        .Field("smoke", &GeneratorEffectsController::smoke)
        .Field("lamp", &GeneratorEffectsController::lamp)
        .Field("listOfEffects", &GeneratorEffectsController::listOfEffects);

void GeneratorEffectsController::Play() {
    lamp->active(true);
    // Repeated calls leave running smoke alone.
    if (!smoke->isPlaying()) smoke->Play();
}

void GeneratorEffectsController::Stop() {
    lamp->active(false);
    smoke->Stop();
}

void GeneratorEffectsController::onFrame() {
    if (!smoke->isPlaying()) return;
    timer -= clock().frameTime();
    if (timer > 0) return;
    const auto random = static_cast<float>(Tools::Extensions::SharedRandom().NextDouble());
    // The random number is mapped to -1 to 1, so the pause lies between 0.75 and 2.25 seconds; 0.5
    // gives exactly 1.5.
    timer = timerValue * (1 + timerVariation * (2 * random - 1));
    Spark();
}

void GeneratorEffectsController::Spark() {
    const auto chosen = Tools::Extensions::Random(listOfEffects);
    for (const auto& system : chosen->object()->FindAll<Engine::ParticleSystem>()) system->Play();
    AudioManager::PlayIn3D(AudioList::GeneratorSparks, object());
}

} // namespace GameCore
