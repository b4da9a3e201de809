#include "engine/scene/sound/AudioSource.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/math/Numbers.h"
#include "engine/core/time/FrameClock.h"

namespace Engine {

void AudioSource::Play(float delay) {
    if (!clip || !works()) return;
    if (std::exchange(playing, true)) position = 0;
    delayLeft = std::max(delay, 0.f);
    ++plays;
    playback = {true, double{delayLeft} * SampleRate, double{position} * SampleRate, std::nullopt};
    played.Raise(*this);
}

void AudioSource::Stop() {
    playing = false;
    position = 0;
    playback = {};
}

void AudioSource::time(float v) {
    position = std::max(v, 0.f);
    playback.cursor = double{position} * SampleRate;
}

void AudioSource::onFrame() {
    if (!playing) return;
    if (!clip) return Stop();
    const float waited = std::min(delayLeft, clock().realFrameTime());
    delayLeft -= waited;
    position += (clock().realFrameTime() - waited) * pitch;
    if (position < clip->length()) return;
    playing = loop;
    position = loop ? Mathf::Repeat(position, clip->length()) : 0;
}

void AudioSource::onDisable() {
    Listed::onDisable();
    Stop();
}

void AudioSource::MixAll(std::span<float> stereo) {
    std::ranges::fill(stereo, 0.f);
    for (AudioSource* const source : All()) {
        if (source->playback.isAudible && source->clip) source->Mix(stereo);
    }
    for (float& sample : stereo) sample = std::tanh(sample); // many sounds at once saturate softly
}

Vector2 AudioSource::ChannelGains() const {
    const Vector2 sides{Mathf::Clamp01(1 - pan), Mathf::Clamp01(1 + pan)};
    return sides * (volume * (mixer ? mixer->Gain(group) : 1));
}

void AudioSource::Mix(std::span<float> stereo) {
    const std::span<const float> samples = clip->samples();
    const auto size = static_cast<double>(samples.size());
    const Vector2 to = ChannelGains(), from = playback.gains.value_or(to);
    playback.gains = to;

    const auto waited = std::min<std::size_t>(Truncate(playback.delay), stereo.size() / 2);
    playback.delay -= static_cast<double>(waited);
    for (std::size_t i = 2 * waited; i + 1 < stereo.size(); i += 2) {
        if (playback.cursor >= size) {
            playback.isAudible = loop;
            if (!loop) return;
            playback.cursor = std::fmod(playback.cursor, size);
        }
        const std::size_t index = Truncate(playback.cursor);
        const auto fraction = static_cast<float>(playback.cursor - static_cast<double>(index));
        const float value = Mathf::Lerp(samples[index], samples[(index + 1) % samples.size()], fraction);
        // Ramped over the block, since a jump in gain clicks.
        const Vector2 gains =
            Mathf::Lerp(from, to, static_cast<float>(i) / static_cast<float>(stereo.size()));
        stereo[i] += value * gains.x;
        stereo[i + 1] += value * gains.y;
        playback.cursor += double{std::max(pitch, 0.f)};
    }
}

} // namespace Engine
