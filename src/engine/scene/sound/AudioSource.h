#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Listed.h"
#include "engine/scene/sound/AudioMixer.h"
#include "engine/scene/sound/VoiceMixer.h"

namespace Engine {

/// Plays one clip at a time. Its state follows the frames' real time, so it is the same with or without a
/// sound device. A source stops when it stops working.
class AudioSource final : public Listed<AudioSource> {
public:
    /// Raised for every `Play`, so that tests can keep a journal.
    static inline Event<const AudioSource&> played;

    std::shared_ptr<const AudioClip> clip;
    Handle<AudioMixer> mixer; ///< may be missing
    std::string group;        ///< a path of the mixer's parameters
    bool loop = false;
    float volume = 1;
    float pan = 0;   ///< from -1, left, to 1
    float pitch = 1; ///< the rate of playing

    /// Starts at `time`, or from the beginning if the source is already playing.
    void Play(float delay = 0);
    /// Also rewinds.
    void Stop();
    /// True from `Play`, through the delay, until the clip has ended.
    bool isPlaying() const { return playing; }
    /// Counts the calls of `Play`. It lets the holder of a pooled source detect reuse.
    std::uint64_t playNumber() const { return plays; }

    /// The position in the clip, in seconds.
    float time() const { return position; }
    void time(float v);

    /// What all sources play, for a `VoiceMixer`. Synthesises the clips that are played for the first time.
    static std::vector<AudioVoice> Voices();
    /// Fills interleaved stereo samples at `SampleRate` with what all sources play next.
    static void MixAll(std::span<float> stereo);

private:
    void onFrame() override;
    void onDisable() override;
    /// Makes the voice start anew at `position`.
    void StartVoice();
    Vector2 ChannelGains() const;

    bool playing = false;
    float position = 0;
    float delayLeft = 0;
    std::uint64_t plays = 0;
    std::int64_t playedInFrame = 0;
    // A device may be behind the frames, so a sound that has ended here may still be heard, even after the
    // next one has begun.
    AudioVoice voice, previousVoice;
};

} // namespace Engine
