/*
 * Emits and moves particles in world space and turns them into sprites. Each late frame first ages
 * and moves the living particles, then lets the cycle emit new ones, which therefore first move a
 * frame later. `due` links the two sources of particles: the rate and the bursts both add to it,
 * and RunCycle emits one for each whole unit. Size and colour aren't stored but derived from the
 * age in AppendSprites.
 */
#include "engine/scene/particles/ParticleSystem.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"

namespace Engine {

const FieldTable ParticleSystem::fields =
    Describe<ParticleSystem>("ParticleSystem")
        .Field("playOnEnable", &ParticleSystem::playOnEnable)
        .Field("emission", &ParticleSystem::emission)
        .Field("loop", &ParticleSystem::loop)
        .Field("duration", &ParticleSystem::duration)
        .Field("rate", &ParticleSystem::rate)
        .Field("burst", &ParticleSystem::burst)
        .Field("area", &ParticleSystem::area)
        .Field("spread", &ParticleSystem::spread)
        .Field("lifetime", &ParticleSystem::lifetime)
        .Field("speed", &ParticleSystem::speed)
        .Field("size", &ParticleSystem::size)
        .Field("spin", &ParticleSystem::spin)
        .Field("growth", &ParticleSystem::growth)
        .Field("gravity", &ParticleSystem::gravity)
        .Field("drag", &ParticleSystem::drag)
        .Field("fadeIn", &ParticleSystem::fadeIn)
        .Field("color", &ParticleSystem::color)
        .Field("endColor", &ParticleSystem::endColor)
        .Field("picture", &ParticleSystem::picture)
        .Field("additive", &ParticleSystem::additive)
        .Field(
            "facing",
            &ParticleSystem::facing,
            {{"camera", WorldSprite::Facing::Camera}, {"up", WorldSprite::Facing::Up}});

void ParticleSystem::Play() {
    playing = true;
    cycleTime = 0;
    // Replaces what an earlier run left over. The burst itself leaves with the next RunCycle.
    due = static_cast<float>(burst);
}

void ParticleSystem::onEnable() {
    SpriteSource::onEnable();
    // Seeded by frame and place in the list: systems differ, but a screenshot can be repeated.
    random = Random(static_cast<std::uint64_t>(clock().frame()) * 4096 + All().size());
    if (playOnEnable) Play();
}

void ParticleSystem::onDisable() {
    SpriteSource::onDisable();
    playing = false;
    particles.clear();
}

void ParticleSystem::onLateFrame() {
    const float seconds = std::min(clock().frameTime(), 0.25f); // a hitch must not pile up particles
    Simulate(seconds);
    if (playing) RunCycle(seconds);
}

void ParticleSystem::Simulate(float seconds) {
    for (Particle& particle : particles) {
        particle.age += seconds;
        // Dividing keeps a strong drag stable: with drag 10 and a frame of 0.25 seconds the
        // velocity is divided by 3.5, where multiplying by 1 - 2.5 would reverse it.
        particle.velocity = (particle.velocity - Vector3::Up * (gravity * seconds)) / (1 + drag * seconds);
        particle.position += particle.velocity * seconds;
    }
    std::erase_if(particles, [](const Particle& particle) { return particle.age >= particle.lifetime; });
}

void ParticleSystem::RunCycle(float seconds) {
    // A system that doesn't loop emits only for the rest of its cycle. With duration 1, cycleTime
    // 0.9, rate 20 and a frame of 0.25 seconds that gives 2 particles, not 5. When looping, the
    // second bound exceeds the frame, so the full time counts.
    due += rate * std::min(seconds, duration - cycleTime + (loop ? seconds : 0));
    for (; due >= 1; --due) {
        // `due` is used up even while emission is off, so switching it on doesn't release a
        // backlog.
        if (emission) Emit();
    }
    cycleTime += seconds;
    if (cycleTime < duration) return;
    playing = loop;
    cycleTime = 0;
    // Added, so that a loop keeps its fraction of a particle. If the system has just ended,
    // nothing consumes this burst, and `Play` overwrites it.
    due += static_cast<float>(burst);
}

void ParticleSystem::Emit() {
    const Vector3 offset{Draw({-0.5f, 0.5f}), Draw({-0.5f, 0.5f}), Draw({-0.5f, 0.5f})};
    // The cosine is drawn evenly, not the angle, which would crowd particles around the middle.
    // For a spread of 60 degrees it lies between 0.5 and 1; a draw of 0.75 tilts by about 41
    // degrees.
    const float tilt = std::acos(Draw({std::cos(Mathf::Radians(spread)), 1})); // even over the cone's cap
    const Vector3 direction = Quaternion::Euler({Mathf::Degrees(tilt), Draw({0, 360}), 0}) * Vector3::Up;
    // The start point takes the object's full placement, but the direction is only rotated, so
    // scaling the object doesn't change the speed. Both are in the world, so living particles
    // don't follow the object.
    particles.push_back({
        .position = transform().TransformPoint(Vector3::Scale(offset, area)),
        .velocity = transform().TransformDirection(direction) * Draw(speed),
        .age = 0,
        .lifetime = Draw(lifetime),
        .size = Draw(size),
        .angle = spin == Vector2{} ? 0 : Draw({0, 360}),
        .spin = Draw(spin),
    });
}

float ParticleSystem::Draw(Vector2 range) {
    return Mathf::Lerp(range.x, range.y, static_cast<float>(random.NextDouble()));
}

void ParticleSystem::AppendSprites(std::vector<WorldSprite>& sprites) const {
    for (const Particle& particle : particles) {
        const float life = Mathf::InverseLerp(0, particle.lifetime, particle.age);
        const float side = particle.size * Mathf::Lerp(1.f, growth, life);
        Color shown = Mathf::Lerp(color, endColor.value_or(color.WithAlpha(0)), life);
        // With a fadeIn of 0.2, a particle at 0.05 of its life has a quarter of its alpha. A
        // fadeIn of 0 never gets here, which avoids dividing by it.
        if (life < fadeIn) shown.a *= life / fadeIn;
        sprites.push_back(
            {particle.position,
             {side, side},
             particle.angle + particle.spin * particle.age,
             shown,
             picture,
             facing,
             additive});
    }
}

} // namespace Engine
