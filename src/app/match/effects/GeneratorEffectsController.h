#pragma once

#include "engine/scene/SceneObject.h"

#include <vector>

namespace Engine {
class ParticleSystem;
}

namespace GameCore {

/// The flickering lamp, the smoke and the occasional sparks of a generator that isn't repaired.
class GeneratorEffectsController final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    void Play();
    void Stop();

private:
    static constexpr float timerValue = 1.5f;
    static constexpr float timerVariation = 0.5f;

    void onFrame() override;
    void Spark();

    Engine::Handle<Engine::ParticleSystem> smoke;
    Engine::Handle<Engine::SceneObject> lamp;
    std::vector<Engine::Handle<Engine::ParticleSystem>> listOfEffects;
    float timer = timerValue;
};

} // namespace GameCore
