/*
 * Runs a generator's smoke and, while it plays, sets off random sparks with a sound. The smoke's
 * own playing state is the switch: Play and Stop touch nothing else, and onFrame does nothing
 * without smoke, so the countdown pauses and later resumes where it stood.
 */
#include "app/client/effects/GeneratorEffectsController.h"

#include "app/client/audio/AudioManager.h"
#include "engine/core/FrameClock.h"
#include "engine/scene/particles/ParticleSystem.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable GeneratorEffectsController::fields =
    Engine::Describe<GeneratorEffectsController>("GeneratorEffectsController")
        .Field("smoke", &GeneratorEffectsController::smoke)
        .Field("listOfEffects", &GeneratorEffectsController::listOfEffects);

void GeneratorEffectsController::Play() {
    if (!smoke->isPlaying()) smoke->Play();
}

void GeneratorEffectsController::Stop() { smoke->Stop(); }

void GeneratorEffectsController::onFrame() {
    if (!smoke->isPlaying()) return;
    timer -= clock().frameTime();
    if (timer > 0) return;
    // The variation is a share of the interval: with a value of 4 and a variation of 0.25, the
    // next spark follows after 3 to 5 seconds.
    timer = timerValue * random->Range(1 - timerVariation, 1 + timerVariation);
    Spark();
}

void GeneratorEffectsController::Spark() {
    // The list needs at least one effect, since no index is valid in an empty one.
    const auto& chosen = listOfEffects.at(random->Next(static_cast<int>(listOfEffects.size())));
    for (const auto& system : chosen->object()->FindAll<Engine::ParticleSystem>()) system->Play();
    AudioManager::PlayIn3D(AudioList::GeneratorSparks, object());
}

} // namespace GameCore
