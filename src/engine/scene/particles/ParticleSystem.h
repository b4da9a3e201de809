#pragma once

#include "engine/core/Random.h"
#include "engine/scene/rendering/SpriteSource.h"

#include <optional>

namespace Engine {

/// Emits sprites that fly, change and fade in the world. Ranges hold the least and the greatest value, from
/// which each particle draws its own. Deactivating the object removes all particles.
class ParticleSystem final : public SpriteSource {
public:
    static const FieldTable fields;

    bool emission = true; ///< whether a playing system emits; existing particles live on
    bool loop = true;

    /// Starts a cycle with its burst. A system that isn't working starts when it does.
    void Play();
    /// Ends the emission; existing particles live on.
    void Stop() { playing = false; }
    bool isPlaying() const { return playing; }
    std::size_t particleCount() const { return particles.size(); }

    void AppendSprites(std::vector<WorldSprite>& sprites) const override;

private:
    struct Particle {
        Vector3 position, velocity;
        float age, lifetime, size, angle, spin;
    };

    void onEnable() override;
    void onDisable() override;
    void onLateFrame() override;
    void Simulate(float seconds);
    void RunCycle(float seconds);
    void Emit();
    float Draw(Vector2 range);

    bool playOnEnable = true;
    float duration = 1; // of a cycle
    float rate = 0;     // per second
    int burst = 0;      // at the start of each cycle
    Vector3 area;       // the size of the box that particles start in
    float spread = 20;  // degrees from the object's up; 180 is any direction
    Vector2 lifetime{1, 1}, speed{1, 1}, size{0.3f, 0.3f}, spin;
    float growth = 1;  // the factor by which the size has changed at the end
    float gravity = 0; // downward acceleration
    float drag = 0;    // per second
    float fadeIn = 0;  // as a share of the lifetime
    Color color;
    std::optional<Color> endColor; // by default `color`, faded out
    SpritePicture picture;
    WorldSprite::Facing facing = WorldSprite::Facing::Camera;
    bool additive = false;

    std::vector<Particle> particles;
    Random random{0};
    bool playing = false;
    float cycleTime = 0;
    float due = 0; // particles, with the fraction that the last frames left over
};

} // namespace Engine
