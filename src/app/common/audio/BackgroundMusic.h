#pragma once

#include "app/common/audio/AudioGroup.h"
#include "engine/scene/sound/AudioSource.h"

#include <map>

namespace GameCore {

/// Plays one track at a time. A change fades the old track out and the new one in, which resumes where it was
/// left.
class BackgroundMusic {
public:
    explicit BackgroundMusic(Engine::Handle<Engine::AudioSource> looping) : source(std::move(looping)) {}

    void SetBgMusic(const RoutedClip& track) { wanted = track; }
    void Resume();
    void Stop() { source->Stop(); }
    void Update(float seconds);

    float targetDuck = 1;     ///< the gain that the music is lowered to
    float effectDuckTime = 0; ///< seconds for which the music gives way to an effect

private:
    void CrossFade(float seconds);
    void SwitchTrack();
    void DuckForEffect(float seconds);

    Engine::Handle<Engine::AudioSource> source;
    RoutedClip wanted;
    std::map<std::string, float> positions;
    float fade = 0, duck = 1, effectDuck = 1;
};

} // namespace GameCore
