/*
 * Starts bursts of drifting pictures at random intervals, moves them and reuses their objects. In
 * each frame onFrame first counts down to the next burst, then moves all flying particles, then
 * retires those that have covered their way. StartParticle prefers a retired object to a new one,
 * so the number of objects grows only when a burst finds no spare.
 */
#include "app/common/kit/decorations/VarnickParticleGenerator.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/Image.h"
#include "engine/widgets/drawing/Picture.h"

#include <cmath>

namespace Varnick::Tools {
namespace {

constexpr int ParticleDepth = 5;
constexpr float ParticleIconSize = 48;
constexpr float LargestShade = 0.3f;
constexpr float FadingShare = 0.1f; // of the way, at each end

// A sprite whose picture isn't found gets a square of ParticleIconSize.
Engine::Vector2 SizeOf(const Engine::Sprite& sprite) {
    const auto* const picture = Engine::Picture::Find(sprite.picture);
    return picture ? picture->size : Engine::Vector2{ParticleIconSize, ParticleIconSize};
}

} // namespace

// clang-format off
const Engine::FieldTable VarnickParticleGenerator::fields = Engine::Describe<VarnickParticleGenerator>("VarnickParticleGenerator")
    .Field("minGenerationPeriod", &VarnickParticleGenerator::minGenerationPeriod)
    .Field("maxGenerationPeriod", &VarnickParticleGenerator::maxGenerationPeriod)
    .Field("minCountPerGeneration", &VarnickParticleGenerator::minCountPerGeneration)
    .Field("maxCountPerGeneration", &VarnickParticleGenerator::maxCountPerGeneration)
    .Field("minStartPosition", &VarnickParticleGenerator::minStartPosition)
    .Field("maxStartPosition", &VarnickParticleGenerator::maxStartPosition)
    .Field("minScale", &VarnickParticleGenerator::minScale)
    .Field("maxScale", &VarnickParticleGenerator::maxScale)
    .Field("minDistance", &VarnickParticleGenerator::minDistance)
    .Field("maxDistance", &VarnickParticleGenerator::maxDistance)
    .Field("minSpeed", &VarnickParticleGenerator::minSpeed)
    .Field("maxSpeed", &VarnickParticleGenerator::maxSpeed)
    .Field("minSpeedVertical", &VarnickParticleGenerator::minSpeedVertical)
    .Field("maxSpeedVertical", &VarnickParticleGenerator::maxSpeedVertical)
    .Field("minSinusoidAplitude", &VarnickParticleGenerator::minSinusoidAplitude)
    .Field("maxSinusoidAplitude", &VarnickParticleGenerator::maxSinusoidAplitude)
    .Field("minSinusoidPeriod", &VarnickParticleGenerator::minSinusoidPeriod)
    .Field("maxSinusoidPeriod", &VarnickParticleGenerator::maxSinusoidPeriod)
    .Field("listOfSprites", &VarnickParticleGenerator::listOfSprites)
    .Field("colorOfParticles", &VarnickParticleGenerator::colorOfParticles);
// clang-format on

void VarnickParticleGenerator::onFrame() {
    timerGeneration -= clock().frameTime();
    if (timerGeneration <= 0) {
        // The timer is set anew and not added to, so a long frame brings one burst, however many
        // periods it spans.
        timerGeneration = Between(minGenerationPeriod, maxGenerationPeriod);
        for (int left = random.Next(minCountPerGeneration, maxCountPerGeneration + 1); left > 0; --left)
            StartParticle();
    }
    // New particles are moved in the frame they start in, which also gives them their first alpha.
    for (ParticleObject& particle : listOfObjects) Move(particle);
    RetireArrived();
}

void VarnickParticleGenerator::StartParticle() {
    // A spare still carries the values of its last flight, so everything that varies is drawn
    // again below. Only the sprite, the size and the depth stay as they were at creation.
    ParticleObject particle = TakeSpare();
    particle.spr->color = Shade();
    particle.spr->transform().localPosition(Between(minStartPosition, maxStartPosition));
    particle.spr->transform().localScale(Between(minScale, maxScale));
    particle.speed = Between(minSpeed, maxSpeed);
    particle.speedVertical = Between(minSpeedVertical, maxSpeedVertical);
    particle.distance = particle.distanceleft = Between(minDistance, maxDistance);
    particle.sinPeriod = Between(minSinusoidPeriod, maxSinusoidPeriod);
    particle.sinAmplitude = Between(minSinusoidAplitude, maxSinusoidAplitude);
    listOfObjects.push_back(particle);
}

VarnickParticleGenerator::ParticleObject VarnickParticleGenerator::TakeSpare() {
    if (!listOfObjectsDeactevated.empty()) {
        // A copy, since pop_back destroys the element that a reference would point to.
        const ParticleObject spare = listOfObjectsDeactevated.back();
        listOfObjectsDeactevated.pop_back();
        spare.spr->object()->active(true);
        return spare;
    }
    const auto image = object()->Create("Particle")->Add<Engine::Image>();
    image->depth = ParticleDepth;
    if (!listOfSprites.empty()) {
        image->sprite(listOfSprites.front());
        image->size(SizeOf(listOfSprites.front()));
    }
    return {image};
}

void VarnickParticleGenerator::Move(ParticleObject& particle) const {
    const float seconds = clock().frameTime();
    const float step = particle.speed * seconds;
    // The wave follows the way left, not the time, so a faster particle swings faster. With a
    // sinPeriod of 10, one full swing takes 2 * Pi * 10, about 63 units of the way.
    const float wave = particle.sinAmplitude * std::sin(particle.distanceleft / particle.sinPeriod);
    Engine::Transform& place = particle.spr->transform();
    place.localPosition(
        place.localPosition() + Engine::Vector3{step, (wave + particle.speedVertical) * seconds, 0});
    // Only the horizontal step counts. Waves and vertical speed don't shorten the flight.
    particle.distanceleft -= step;

    // The way left or the way done, whichever is less, so that one formula serves both ends.
    const float toEnd = std::min(particle.distanceleft, particle.distance - particle.distanceleft);
    // On a way of 100 the fade covers 10 units at each end: 5 units after the start, the alpha is
    // 0.5.
    particle.spr->alpha(Engine::Mathf::InverseLerp(0, FadingShare * particle.distance, toEnd));
}

void VarnickParticleGenerator::RetireArrived() {
    const auto hasArrived = [](const ParticleObject& particle) { return particle.distanceleft <= 0; };
    // Arrived particles are copied to the spares before they are erased. Both steps use the same
    // test, so none is lost and none ends up in both lists.
    for (const ParticleObject& particle : listOfObjects) {
        if (!hasArrived(particle)) continue;
        particle.spr->object()->active(false);
        listOfObjectsDeactevated.push_back(particle);
    }
    std::erase_if(listOfObjects, hasArrived);
}

float VarnickParticleGenerator::Between(float least, float greatest) {
    return Engine::Mathf::Lerp(least, greatest, float(random.NextDouble()));
}

Engine::Vector3 VarnickParticleGenerator::Between(Engine::Vector3 least, Engine::Vector3 greatest) {
    // Each axis draws its own number, so a scale with different bounds also varies the picture's
    // proportions.
    const float x = Between(least.x, greatest.x);
    const float y = Between(least.y, greatest.y);
    return {x, y, Between(least.z, greatest.z)};
}

Engine::Color VarnickParticleGenerator::Shade() {
    // One difference serves all three channels, which makes the colour lighter or darker as a
    // whole: with 0.2, a channel of 0.5 becomes 0.7 or 0.3.
    const float difference = Between(0, LargestShade) * (random.NextDouble() < 0.5 ? 1.f : -1.f);
    const auto shade = [&](float channel) { return Engine::Mathf::Clamp01(channel + difference); };
    // The alpha is 0, so the picture stays invisible until Move sets it.
    return {shade(colorOfParticles.r), shade(colorOfParticles.g), shade(colorOfParticles.b), 0};
}

} // namespace Varnick::Tools
