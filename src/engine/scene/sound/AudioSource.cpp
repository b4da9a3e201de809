/*
 * Runs each source's playback on the frame clock and offers its voices to one shared mixer. `Play`
 * and a change of time start a voice with a new number, `onFrame` moves the position on, and
 * `Voices` refreshes what may change while a sound plays.
 */
#include "engine/scene/sound/AudioSource.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"

namespace Engine {

void AudioSource::Play(float delay) {
    if (!clip || !works()) return;
    if (std::exchange(playing, true)) {
        position = 0;
    } else {
        // A sound that ran out by itself may still be mixed beside the new one, but no longer
        // loops. The position is kept, so a time set beforehand is where this one starts.
        previousVoice = voice;
        previousVoice.loop = false;
    }
    delayLeft = std::max(delay, 0.f);
    playedInFrame = clock().frame();
    ++plays;
    StartVoice();
    played.Raise(*this);
}

void AudioSource::Stop() {
    playing = false;
    position = 0;
    voice = {};
}

void AudioSource::time(float v) {
    position = std::max(v, 0.f);
    // A voice's cursor is set only at its start, so a jump needs a new voice.
    if (playing) StartVoice();
}

void AudioSource::StartVoice() {
    static std::uint64_t lastNumber = 0;
    voice = {
        .number = ++lastNumber,
        .clip = clip,
        .delay = double{delayLeft} * SampleRate,
        .cursor = double{position} * SampleRate};
}

void AudioSource::onFrame() {
    // The frame's time passed before a sound that another component has started in this frame.
    if (!playing || playedInFrame == clock().frame()) return;
    if (!clip) return Stop();
    // With 0.01 s of delay left, a frame of 0.016 s moves the position by only 0.006 s times the
    // pitch.
    const float waited = std::min(delayLeft, clock().realFrameTime());
    delayLeft -= waited;
    position += (clock().realFrameTime() - waited) * pitch;
    if (position < clip->length()) return;
    // The voice stays when the sound ends here; `Stop` would drop it.
    playing = loop;
    position = loop ? Mathf::Repeat(position, clip->length()) : 0;
}

void AudioSource::onDisable() {
    Listed::onDisable();
    Stop();
    previousVoice = {};
}

std::vector<AudioVoice> AudioSource::Voices() {
    std::vector<AudioVoice> voices;
    for (AudioSource* const source : All()) {
        if (source->previousVoice.clip) voices.push_back(source->previousVoice);
        // A reference, so the source keeps these values when the voice later becomes the previous
        // one.
        AudioVoice& voice = source->voice;
        if (!voice.clip) continue;
        voice.samples = voice.clip->samples();
        voice.gains = source->ChannelGains();
        voice.pitch = source->pitch;
        voice.loop = source->loop;
        voices.push_back(voice);
    }
    return voices;
}

void AudioSource::MixAll(std::span<float> stereo) {
    static VoiceMixer mixer;
    mixer.Update(Voices());
    mixer.Mix(stereo);
}

Vector2 AudioSource::ChannelGains() const {
    // A pan of 0 leaves both sides at 1, and 0.5 gives 0.5 and 1.
    const Vector2 sides{Mathf::Clamp01(1 - pan), Mathf::Clamp01(1 + pan)};
    return sides * (volume * (mixer ? mixer->Gain(group) : 1));
}

} // namespace Engine
