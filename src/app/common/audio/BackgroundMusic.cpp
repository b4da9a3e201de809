/*
 * Drives one source so that tracks change through silence and the music can be lowered. Each
 * Update multiplies three gains: one for the change of track, one that moves to `targetDuck` and
 * one for passing effects.
 */
#include "app/common/audio/BackgroundMusic.h"

#include "engine/core/math/Mathf.h"

namespace GameCore {

void BackgroundMusic::Resume() {
    if (!source->isPlaying()) source->Play();
}

void BackgroundMusic::Update(float seconds) {
    CrossFade(seconds);
    DuckForEffect(seconds);
    duck = Engine::Mathf::MoveTowards(duck, targetDuck, 3 * seconds);
    source->volume = duck * effectDuck * fade;
}

void BackgroundMusic::CrossFade(float seconds) {
    // Rises by 1 per second while the wanted clip is on the source and falls otherwise, so the
    // switch comes when the old track is silent.
    fade += source->clip == wanted.clip ? seconds : -seconds;
    if (fade < 0 && wanted.clip) SwitchTrack();
    fade = Engine::Mathf::Clamp01(fade);
}

void BackgroundMusic::SwitchTrack() {
    if (source->clip) positions[source->clip->name()] = source->time();
    const float position = positions[wanted.clip->name()];
    source->Stop();
    source->clip = wanted.clip;
    source->group = wanted.mixerGroup;
    // A clip left in its last tenth starts over: of 100 s, position 95 becomes 0, while 60 is
    // kept.
    source->time(position > 0.9f * wanted.clip->length() ? 0 : position);
    source->Play();
}

void BackgroundMusic::DuckForEffect(float seconds) {
    constexpr float lowest = 0.25f, speed = 2;
    // Music that is lowered anyway cancels the ducking for an effect, so the two gains don't
    // multiply.
    if (targetDuck < 1) {
        effectDuck = 1;
        effectDuckTime = 0;
    } else if (effectDuckTime <= 0) {
        effectDuck = std::min(effectDuck + speed * seconds, 1.f);
    } else if ((effectDuckTime -= seconds) < speed * (1 - effectDuck)) {
        effectDuckTime = 0;
    } else {
        effectDuck = std::max(effectDuck - speed * seconds, lowest);
    }
}

} // namespace GameCore
