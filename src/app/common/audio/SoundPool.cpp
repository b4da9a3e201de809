/*
 * Turns a sound's name into a clip and plays it on the first idle source, adding a source when all
 * are busy. A name means either one clip or a numbered family such as `hit_1`, `hit_2`, of which
 * one is picked at random. Sources stay in the list for reuse, so `Play` sets them up anew each
 * time.
 */
#include "app/common/audio/SoundPool.h"

#include "engine/core/Log.h"
#include "engine/core/Pick.h"
#include "engine/core/text/Format.h"
#include "engine/scene/sound/AudioSource.h"

namespace GameCore {

void SoundPool::Add(const RoutedClip& sound) {
    if (!clips.emplace(sound.clip->name(), sound).second)
        throw std::runtime_error("Two sounds are named " + sound.clip->name());
}

bool SoundPool::Has(std::string_view name) const {
    // Checking `_1` is enough, because `Choose` counts from 1 and stops at the first gap.
    return clips.contains(name) || clips.contains(std::string(name) + "_1");
}

PlayingSound SoundPool::Play(std::string_view name, float delay, bool mayOverlap) {
    const RoutedClip* const sound = Choose(name);
    if (!sound) {
        Engine::Log(Engine::LogLevel::Warning, "Звук не найден: " + std::string(name));
        return {};
    }
    const auto source = GetFreeSource(mayOverlap ? "" : name);
    if (!source) return {};
    // The source may still carry the settings of its previous sound, such as a pitch set through
    // `PlayingSound`.
    source->loop = false;
    source->pan = 0;
    source->volume = source->pitch = 1;
    source->clip = sound->clip;
    source->group = sound->mixerGroup;
    source->Play(delay);
    return PlayingSound(source);
}

void SoundPool::StopAll() {
    for (const auto& source : sources) source->Stop();
}

Engine::Handle<Engine::AudioSource> SoundPool::NewSource(std::string name) const {
    const auto source = mixer->object()->Create(std::move(name))->Add<Engine::AudioSource>();
    source->mixer = mixer;
    return source;
}

// An exact name wins over numbered variants. The variants are collected at the first request and
// kept, even if there are none, so all of a family must be added before it is first played. The
// stored pointers stay valid because a map doesn't move its elements.
const RoutedClip* SoundPool::Choose(std::string_view name) {
    if (const auto plain = clips.find(name); plain != clips.end()) return &plain->second;
    auto known = variants.find(name);
    if (known == variants.end()) {
        known = variants.try_emplace(std::string(name)).first;
        for (int number = 1;; ++number) {
            const auto variant = clips.find(Engine::Format("{0}_{1}", name, number));
            if (variant == clips.end()) break;
            known->second.push_back(&variant->second);
        }
    }
    const auto& choices = known->second;
    return choices.empty() ? nullptr : Engine::Pick(random, choices);
}

Engine::Handle<Engine::AudioSource> SoundPool::GetFreeSource(std::string_view exclusive) {
    for (const auto& source : sources) {
        if (!source->isPlaying()) return source;
        // The name is sought within the clip's name, so that `hit` is also held back by its
        // variant `hit_2`.
        if (!exclusive.empty() && source->clip->name().find(exclusive) != std::string::npos) return {};
    }
    return sources.emplace_back(NewSource("sound#" + std::to_string(sources.size())));
}

} // namespace GameCore
