#pragma once

#include "engine/scene/sound/AudioClip.h"

#include <map>
#include <mutex>

namespace Engine {

/// One play of a clip, with everything that a sound device needs to know of it.
struct AudioVoice {
    std::uint64_t number = 0; ///< differs for every play
    std::shared_ptr<const AudioClip> clip;
    std::span<const float> samples{}; ///< the clip's
    double delay = 0, cursor = 0;     ///< in samples: the silence before the first one, and which one that is
    Vector2 gains{};                  ///< left and right
    float pitch = 1;
    bool loop = false;
};

/// Mixes voices at the pace of a sound device, whose thread calls `Mix`. The game's thread tells it once per
/// frame what is playing.
class VoiceMixer {
public:
    /// Starts the new voices and follows the changes of the known ones. A voice that is missing fades out.
    void Update(std::span<const AudioVoice> current);
    /// Ends all but the loops.
    void SkipEffects();
    /// Fills interleaved stereo samples at `SampleRate`.
    void Mix(std::span<float> stereo);

private:
    struct Playback {
        void AddTo(std::span<float> stereo);

        AudioVoice voice; // its delay and cursor advance
        Vector2 gains;    // at the end of the last block
        bool isOver = false;
        bool isWanted = true;
    };

    std::mutex sync;
    std::map<std::uint64_t, Playback> playbacks; // by the voice's number; they stay while the voice is wanted
};

} // namespace Engine
