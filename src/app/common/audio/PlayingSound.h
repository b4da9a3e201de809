#pragma once

#include "engine/core/Handle.h"

#include <cstdint>

namespace Engine {
class AudioSource;
}

namespace GameCore {

/// One play of a pooled source. Once the sound has ended, it no longer affects the source's next sound.
class PlayingSound {
public:
    PlayingSound() = default;
    explicit PlayingSound(const Engine::Handle<Engine::AudioSource>& played);

    /// Null once the sound has ended.
    Engine::AudioSource* source() const;
    explicit operator bool() const { return source() != nullptr; }
    void Stop() const;
    /// Sets the rate of playing; 1 is the clip's own.
    void Pitch(float pitch) const;

private:
    Engine::Handle<Engine::AudioSource> pooled;
    std::uint64_t playNumber = 0;
};

} // namespace GameCore
