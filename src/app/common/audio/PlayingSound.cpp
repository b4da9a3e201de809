/*
 * Remembers which play of a reused source it stands for, and lets a call through only while that
 * play lasts. The source passed in must exist, as its number is read at once.
 */
#include "app/common/audio/PlayingSound.h"

#include "engine/scene/sound/AudioSource.h"

namespace GameCore {

PlayingSound::PlayingSound(const Engine::Handle<Engine::AudioSource>& played)
    : pooled(played), playNumber(played->playNumber()) {}

// A copy that stored play 7 yields null once its source is at play 8, although that source is
// playing.
Engine::AudioSource* PlayingSound::source() const {
    return pooled && pooled->playNumber() == playNumber && pooled->isPlaying() ? pooled.get() : nullptr;
}

void PlayingSound::Stop() const {
    if (Engine::AudioSource* const playing = source()) playing->Stop();
}

void PlayingSound::Pitch(float pitch) const {
    if (Engine::AudioSource* const playing = source()) playing->pitch = pitch;
}

} // namespace GameCore
