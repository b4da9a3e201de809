/*
 * Mixes the playing voices into stereo blocks, while the game's thread says which are wanted.
 * `Update` and `Mix` share the playbacks under one lock and meet in two flags: `Update` sets
 * `isWanted`, and `Mix` sets `isOver` once a voice has ended or faded. The position in a clip
 * advances only in `Mix`, at the device's pace.
 */
#include "engine/scene/sound/VoiceMixer.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/math/Numbers.h"

namespace Engine {
namespace {

constexpr std::size_t FadeOutSamples = 2 * SampleRate / 100;

/// Many sounds at once saturate softly. What isn't loud stays as it is.
float Saturate(float sample) {
    // A sample of 1 exceeds the straight part by 0.3 and becomes 0.7 + 0.3 * tanh(1), about 0.93.
    constexpr float straight = 0.7f, bent = 1 - straight;
    const float excess = std::abs(sample) - straight;
    return excess <= 0 ? sample : std::copysign(straight + bent * std::tanh(excess / bent), sample);
}

} // namespace

void VoiceMixer::Update(std::span<const AudioVoice> current) {
    const std::lock_guard lock(sync);
    for (auto& [number, playback] : playbacks) playback.isWanted = false;
    for (const AudioVoice& voice : current) {
        // A known voice keeps its own delay and cursor; those passed in count only when it is new.
        Playback& playback = playbacks.try_emplace(voice.number, Playback{voice, voice.gains}).first->second;
        playback.voice.gains = voice.gains;
        playback.voice.pitch = voice.pitch;
        playback.voice.loop = voice.loop;
        playback.isWanted = true;
    }
    // One that is over but still wanted must stay, or the next `Update` would start it again.
    std::erase_if(playbacks, [](const auto& entry) { return entry.second.isOver && !entry.second.isWanted; });
}

void VoiceMixer::SkipEffects() {
    const std::lock_guard lock(sync);
    for (auto& [number, playback] : playbacks) playback.isOver |= !playback.voice.loop;
}

void VoiceMixer::Mix(std::span<float> stereo) {
    std::ranges::fill(stereo, 0.f);
    {
        const std::lock_guard lock(sync);
        for (auto& [number, playback] : playbacks) {
            if (!playback.isOver) playback.AddTo(stereo);
        }
    }
    for (float& sample : stereo) sample = Saturate(sample);
}

void VoiceMixer::Playback::AddTo(std::span<float> stereo) {
    const auto size = static_cast<double>(voice.samples.size());
    const Vector2 from = gains, to = isWanted ? voice.gains : Vector2{};
    gains = to;
    isOver = !isWanted;
    // An unwanted voice gets this one last block, of which at most 441 floats, about 10 ms, are
    // used for the fade.
    if (isOver) stereo = stereo.first(std::min(stereo.size(), FadeOutSamples));

    // A delay of 300 silences a whole block of 256 stereo pairs and leaves 44 for the next.
    const auto waited = std::min<std::size_t>(Truncate(voice.delay), stereo.size() / 2);
    voice.delay -= static_cast<double>(waited);
    for (std::size_t i = 2 * waited; i + 1 < stereo.size(); i += 2) {
        if (voice.cursor >= size) {
            isOver |= !voice.loop;
            if (isOver) return;
            voice.cursor = std::fmod(voice.cursor, size);
        }
        const std::size_t index = Truncate(voice.cursor);
        const auto fraction = static_cast<float>(voice.cursor - static_cast<double>(index));
        const float value =
            Mathf::Lerp(voice.samples[index], voice.samples[(index + 1) % voice.samples.size()], fraction);
        // Ramped over the block, since a jump in gain clicks.
        const Vector2 ramped =
            Mathf::Lerp(from, to, static_cast<float>(i) / static_cast<float>(stereo.size()));
        stereo[i] += value * ramped.x;
        stereo[i + 1] += value * ramped.y;
        voice.cursor += double{std::max(voice.pitch, 0.f)};
    }
}

} // namespace Engine
