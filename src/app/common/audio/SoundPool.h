#pragma once

#include "app/common/audio/AudioGroup.h"
#include "app/common/audio/PlayingSound.h"
#include "engine/core/Random.h"
#include "engine/scene/sound/AudioMixer.h"

#include <map>

namespace GameCore {

/// The sound effects by name, and the sources that play them, of which there are as many as ever played at
/// once.
class SoundPool {
public:
    explicit SoundPool(Engine::Handle<Engine::AudioMixer> ofMixer) : mixer(std::move(ofMixer)) {}

    /// Throws if the clip's name is taken.
    void Add(const RoutedClip& sound);
    bool Has(std::string_view name) const;
    PlayingSound Play(std::string_view name, float delay, bool mayOverlap);
    void StopAll();
    /// Creates a source that isn't pooled.
    Engine::Handle<Engine::AudioSource> NewSource(std::string name) const;

private:
    const RoutedClip* Choose(std::string_view name);
    /// Missing if a source before the first free one plays a clip whose name contains `exclusive`.
    Engine::Handle<Engine::AudioSource> GetFreeSource(std::string_view exclusive);

    Engine::Handle<Engine::AudioMixer> mixer;
    std::map<std::string, RoutedClip, std::less<>> clips;
    std::map<std::string, std::vector<const RoutedClip*>, std::less<>> variants;
    std::vector<Engine::Handle<Engine::AudioSource>> sources;
    Engine::Random random;
};

} // namespace GameCore
