/*
 * Holds the settings and the state of a particle generator. Most settings come in pairs of a least
 * and a greatest value, between which each particle or burst draws its own. A particle is held by
 * listOfObjects while it flies and by listOfObjectsDeactevated while its object waits, switched
 * off, for reuse.
 */
#pragma once

#include "engine/core/Random.h"
#include "engine/core/math/Color.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/drawing/Sprite.h"

#include <vector>

namespace Engine {
class Image;
}

namespace Varnick::Tools {

/// Lets pictures drift to the right in waves, in bursts. Each draws its own values between the settings.
class VarnickParticleGenerator final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

private:
    struct ParticleObject {
        Engine::Handle<Engine::Image> spr;
        float speed = 0;
        float speedVertical = 0;
        // The whole horizontal way, fixed at the start. distanceleft begins equal to it and counts
        // down, and the flight is over at 0 or below.
        float distance = 0;
        float distanceleft = 0;
        // Divides the way left, so it must not be 0: the sine of an infinite value would make the
        // position NaN.
        float sinPeriod = 0;
        // Swings the vertical speed, so it is in units per second and not the height of the wave.
        float sinAmplitude = 0;
    };

    void onFrame() override;

    void StartParticle();
    ParticleObject TakeSpare();
    void Move(ParticleObject& particle) const;
    void RetireArrived();
    float Between(float least, float greatest);
    Engine::Vector3 Between(Engine::Vector3 least, Engine::Vector3 greatest);
    Engine::Color Shade();

    float minGenerationPeriod = 1, maxGenerationPeriod = 2;
    int minCountPerGeneration = 1, maxCountPerGeneration = 2;
    Engine::Vector3 minStartPosition, maxStartPosition;
    Engine::Vector3 minScale, maxScale;
    float minDistance = 100, maxDistance = 1000;
    float minSpeed = 1, maxSpeed = 1;
    float minSpeedVertical = 0, maxSpeedVertical = 0;
    float minSinusoidAplitude = 1, maxSinusoidAplitude = 100;
    float minSinusoidPeriod = 1, maxSinusoidPeriod = 100; // in units of the way per radian
    std::vector<Engine::Sprite> listOfSprites;            // the first is shown
    Engine::Color colorOfParticles;

    Engine::Random random{0};
    float timerGeneration = 0;
    std::vector<ParticleObject> listOfObjects;
    std::vector<ParticleObject> listOfObjectsDeactevated;
};

} // namespace Varnick::Tools
