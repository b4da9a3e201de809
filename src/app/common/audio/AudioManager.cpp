/*
 * Plays effects and music by name through static methods; those that need the manager's State skip
 * that work while there is none. Creating the manager adds the mixer and sorts the clips of its
 * AudioGroups into effects, which go to a pool, and tracks, which go to a map. After that, each
 * frame advances the music, moves fading channels towards their wanted volumes and places the
 * followed sounds anew around the listener. Callers give channel volumes on a linear scale, while
 * the mixer holds them on a logarithmic one.
 */
#include "app/common/audio/AudioManager.h"

#include "app/common/audio/BackgroundMusic.h"
#include "app/common/audio/SoundPool.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include "engine/core/math/Mathf.h"
#include "engine/scene/Stage.h"
#include "engine/scene/templates/Describe.h"
#include "tools/geometry/Point.h"

#include <numbers>

namespace GameCore {
namespace {

constexpr std::string_view MusicVolumeKey = "AudioManager_BackgroundVolume";
constexpr std::string_view EffectsVolumeKey = "AudioManager_EffectsVolume";
constexpr float DefaultVolume = 0.75f;
constexpr float FadeSeconds = 0.5f;
// Each layer's name is at once its track, its source, its mixer channel and the last part of its
// group, so it must be the same in all of them.
constexpr std::string_view ChaseLayers[] = {"chase1", "chase2", "chase3", "chase4"};

// Takes the natural logarithm, and FadeChannels undoes it with exp(x / 20), so both must change
// together. A volume of 0.5 gives 20 * -0.693, about -13.9.
float ToDecibels(float volume) { return 20 * std::log(volume); }

// The lower bound keeps the logarithm finite: 0 becomes 0.001, which is about -138 in the mixer.
float ClampVolume(float volume) { return std::clamp(volume, 0.001f, 1.f); }

/// Logs what fails. The game can start without some of its sounds.
void TryToLoad(const auto& step) {
    try {
        step();
    } catch (const std::exception& error) {
        Engine::LogInfo("AudioManager.Init error");
        Engine::LogError(std::string("FATAL ERROR: ") + error.what());
    }
}

/// A sound whose volume and pan follow an object.
struct FollowedSound {
    /// Returns false once the sound is over.
    bool Update() const {
        if (!target || !target->activeInTree()) sound.Stop();
        Engine::AudioSource* const source = sound.source();
        if (source && AudioManager::listener) {
            Place(*source, target->transform().position() - AudioManager::listener->transform().position());
            // Place sets the volume afresh on each call, so this factor doesn't build up from
            // frame to frame.
            source->volume *= loudness;
        }
        return source != nullptr;
    }

    // An offset of 6 units gives a distance of 300, so `apart` is 250 / 450 = 0.56 and `fall` is 1
    // - 200 / 2900 = 0.93. The volume is then 0.86 * 0.93^7, about 0.52; a step at the same place
    // gets about 0.62. The seventh power makes a sound fade well before the end of its range.
    static void Place(Engine::AudioSource& source, Engine::Vector3 offset) {
        using Engine::Mathf::InverseLerp;
        const float distance = 50 * offset.Length();
        const bool isStep = source.clip->name().find("_foot_") != std::string::npos;
        const float apart = InverseLerp(50, 500, distance);
        const float fall = 1 - InverseLerp(100, isStep ? 4500 : 3000, distance);
        source.volume = (1 - 0.25f * apart) * std::pow(fall, 7.f);
        // For the camera's yaw of 135°. Each ear hears something of every sound.
        const Engine::Vector3 direction = offset.Normalized();
        // Where x and z cancel out, the sound is in the middle. An offset of 6 units along x gives
        // -0.707 * 0.7 * 0.556, about -0.275.
        source.pan = -(direction.x + direction.z) / std::numbers::sqrt2_v<float> * 0.7f * apart;
    }

    PlayingSound sound;
    Engine::Handle<Engine::SceneObject> target;
    float loudness = 1;
};

// Takes the sound by value, since the routine goes on after its caller has returned. The sound is
// checked on each pass because it may end between frames. A duration of 0 skips the loop, so
// nothing is divided by it and the sound stops at once.
Engine::Routine FadeSoundOut(PlayingSound sound, float seconds) {
    const float volume = sound ? sound.source()->volume : 0;
    for (float elapsed = 0; elapsed < seconds && sound;
         elapsed += Engine::Stage::Current().clock().frameTime()) {
        sound.source()->volume = volume * (1 - elapsed / seconds);
        co_yield Engine::NextFrame{};
    }
    sound.Stop();
}

} // namespace

struct AudioManager::State {
    explicit State(const Engine::Handle<Engine::AudioMixer>& ofMixer)
        : mixer(ofMixer), effects(mixer), music(LoopingSource("background")) {
        Engine::LogInfo("AudioManager.Init");
        // Runs before the chase layers are added, because they look up their tracks in the map
        // that it fills. Each clip and each layer is tried by itself, so one that fails is logged
        // and the rest still load.
        for (const auto& group : mixer->object()->FindAll<AudioGroup>(Engine::Inactive::Include)) {
            for (const auto& clip : group->sounds)
                TryToLoad([&] { Register({clip, group->mixerGroup}, group->isMusic); });
        }
        for (const std::string_view layer : ChaseLayers)
            TryToLoad([&] { AddChaseLayer(std::string(layer)); });
        Engine::LogInfo("AudioManager.Init finished");
    }

    void Register(const RoutedClip& sound, bool isMusic) {
        if (!isMusic) return effects.Add(sound);
        if (!tracks.emplace(sound.clip->name(), sound).second)
            throw std::runtime_error("Two tracks are named " + sound.clip->name());
    }

    void AddChaseLayer(const std::string& name) {
        // Looked up before a source is made, so that a missing track throws without leaving an
        // empty source in the list.
        const RoutedClip& track = Track(name);
        const auto& source = chase.emplace_back(LoopingSource(name));
        source->clip = track.clip;
        source->group = track.mixerGroup + '/' + name;
    }

    const RoutedClip& Track(std::string_view name) const {
        const auto track = tracks.find(name);
        if (track == tracks.end()) throw std::logic_error("no music with name " + std::string(name));
        return track->second;
    }

    Engine::Handle<Engine::AudioSource> LoopingSource(std::string name) const {
        const auto source = effects.NewSource(std::move(name));
        source->loop = true;
        return source;
    }

    /// Lets the sound follow its target from now on, or only places it if it didn't follow one before.
    void Add(const FollowedSound& placed, bool isFollow) {
        // The old entry goes first, so that a source isn't listed twice, with two targets setting
        // its volume in turn.
        const bool wasFollowed = Forget(placed.sound);
        if (placed.Update() && (isFollow || wasFollowed)) followed.push_back(placed);
    }

    /// Returns whether the sound was following a target.
    bool Forget(const PlayingSound& sound) {
        return std::erase_if(followed, [source = sound.source()](const FollowedSound& other) {
                   return other.sound.source() == source;
               }) > 0;
    }

    void FadeChannels(float seconds) {
        std::erase_if(fading, [&](const auto& channel) {
            const auto& [name, wanted] = channel;
            // Reads the mixer instead of remembering a start, so a new target takes over from
            // wherever the channel is. The step is linear in volume: a frame of 0.02 s moves it by
            // up to 0.04.
            const float present = std::exp(mixer->GetFloat(name) / 20);
            const float next = Engine::Mathf::MoveTowards(present, wanted, seconds / FadeSeconds);
            mixer->SetFloat(name, ToDecibels(next));
            return next == wanted;
        });
    }

    // The order matters: `effects` is built from `mixer`, and the source of `music` is made by
    // `effects`, so each must be declared before the next.
    Engine::Handle<Engine::AudioMixer> mixer;
    SoundPool effects;
    BackgroundMusic music;
    std::map<std::string, RoutedClip, std::less<>> tracks;
    std::string currentTrack;
    std::vector<Engine::Handle<Engine::AudioSource>> chase;
    std::vector<FollowedSound> followed;
    std::map<std::string, float> fading; // the volumes that channels move to
};

const Engine::FieldTable AudioManager::fields = Engine::Describe<AudioManager>("AudioManager");

AudioManager::AudioManager() { ShouldNotDestroySingleton = true; }

AudioManager::~AudioManager() = default;

void AudioManager::onCreate() {
    MonoSingleton::onCreate();
    // A surplus manager stays without a state, so its onFrame returns at once and the static
    // methods go on using the first one.
    if (Instance().get() != this) return;
    Engine::LogInfo("AudioManager.Awake");
    state = std::make_unique<State>(object()->Add<Engine::AudioMixer>());
    StartUp();
    TryToLoad([] { PlayBackground(AudioList::BackgroundMain); });
}

void AudioManager::onFrame() {
    if (!state) return;
    state->music.Update(clock().frameTime());
    state->FadeChannels(clock().frameTime());
    std::erase_if(state->followed, [](const FollowedSound& sound) { return !sound.Update(); });
}

AudioManager::State* AudioManager::Loaded() { return Instance() ? Instance()->state.get() : nullptr; }

bool AudioManager::isLoaded() { return Loaded() != nullptr; }

void AudioManager::StartUp() {
    Mute(false);
    SetVolume("music", BackgroundVolume());
    SetVolume("sound", SoundsVolume());
    SetGameState(false);
}

PlayingSound AudioManager::Play(std::string_view name, float delay, bool mayOverlap) {
    if (!Loaded()) return {};
    try {
        return Loaded()->effects.Play(name, delay, mayOverlap);
    } catch (const std::exception& error) {
        Engine::LogError(std::string("System.Exception ex = ") + error.what());
        return {};
    }
}

PlayingSound AudioManager::PlayIn3D(
    std::string_view name,
    const Engine::Handle<Engine::SceneObject>& target,
    float delay,
    bool mayOverlap,
    float loudness) {
    const PlayingSound sound = Play(name, delay, mayOverlap);
    if (Loaded()) Loaded()->Add({sound, target, loudness}, true);
    return sound;
}

void AudioManager::AddSound3D(
    const PlayingSound& sound, const Engine::Handle<Engine::SceneObject>& target, bool isFollow) {
    if (Loaded()) Loaded()->Add({sound, target}, isFollow);
}

void AudioManager::RemoveSound3D(const PlayingSound& sound) {
    if (Loaded() && Loaded()->Forget(sound)) sound.Stop();
}

PlayingSound
AudioManager::LoopIn3D(std::string_view name, const Engine::Handle<Engine::SceneObject>& target) {
    const PlayingSound sound = PlayIn3D(name, target);
    if (sound) sound.source()->loop = true;
    return sound;
}

PlayingSound AudioManager::PlayInPseudo3D(
    std::string_view name,
    const Engine::Handle<Engine::SceneObject>& origin,
    float direction,
    float distance,
    float delay,
    bool mayOverlap) {
    const auto spot = Engine::Stage::Current().root()->Create("Pseudo3D");
    spot->transform().position(
        origin->transform().position() + Tools::Point::FromAngle(direction).ToScene() * distance);
    // The end of the spot is also the end of the sound, as FollowedSound::Update stops a sound
    // whose target is gone. The time runs from now, so a delay uses up part of it.
    spot->DestroyAfter(1.5f);
    return PlayIn3D(name, spot, delay, mayOverlap);
}

void AudioManager::PlayBackground(std::string_view name) {
    State* const state = Loaded();
    if (!state) return;
    if (std::exchange(state->currentTrack, name) == name) return state->music.Resume();
    state->music.SetBgMusic(state->Track(name));
}

void AudioManager::PrepareMatch(Data::Maps::Map map) {
    if (!Loaded()) return;
    const auto music = Loaded()->tracks.find(AudioList::GetBackgroundMusic(map));
    // Called for its effect, not its result. A missing track is passed over here, where Track
    // would throw.
    if (music != Loaded()->tracks.end()) music->second.clip->samples();
    for (const auto& source : Loaded()->chase) source->clip->samples();
}

bool AudioManager::Has(std::string_view name) {
    return Loaded() && (Loaded()->effects.Has(name) || Loaded()->tracks.contains(name));
}

float AudioManager::SetVolume(std::string_view channel, float volume) {
    const float clamped = ClampVolume(volume);
    if (Loaded()) {
        Loaded()->mixer->SetFloat(channel, ToDecibels(clamped));
        // Drops a running fade, which would otherwise move the channel away from this volume in
        // the next frames.
        Loaded()->fading.erase(std::string(channel));
    }
    return clamped;
}

void AudioManager::FadeVolume(std::string_view channel, float volume) {
    if (Loaded()) Loaded()->fading.insert_or_assign(std::string(channel), ClampVolume(volume));
}

void AudioManager::SetGameState(bool game) {
    SetVolume("game", game ? 1 : 0);
    if (!Loaded()) return;
    // All layers run from the start, so that they stay in time when the fear fades them in.
    for (const auto& source : Loaded()->chase) game ? source->Play() : source->Stop();
    if (game) return;
    // Silences the layers outside a match, so that the next one starts them unheard until their
    // channels are raised.
    for (const std::string_view layer : ChaseLayers) SetVolume(layer, 0);
}

float AudioManager::BackgroundVolume() {
    return Engine::Preferences::Current().GetFloat(MusicVolumeKey).value_or(DefaultVolume);
}

void AudioManager::BackgroundVolume(float v) {
    // Stores the clamped result, with or without a manager: 1.5 is kept as 1.
    Engine::Preferences::Current().SetFloat(MusicVolumeKey, SetVolume("music", v));
}

float AudioManager::SoundsVolume() {
    return Engine::Preferences::Current().GetFloat(EffectsVolumeKey).value_or(DefaultVolume);
}

void AudioManager::SoundsVolume(float v) {
    Engine::Preferences::Current().SetFloat(EffectsVolumeKey, SetVolume("sound", v));
}

void AudioManager::DumpBGMusic(float gain) {
    if (Loaded()) Loaded()->music.targetDuck = gain;
}

void AudioManager::SetTimeOfDumpFx(float seconds) {
    // The longer time wins, so a short effect doesn't cut off the ducking that a longer one asked
    // for.
    if (Loaded()) Loaded()->music.effectDuckTime = std::max(Loaded()->music.effectDuckTime, seconds);
}

void AudioManager::DumpAllSounds() {
    if (!Loaded()) return;
    Loaded()->effects.StopAll();
    Loaded()->music.Stop();
}

void AudioManager::DumpSoundProgres(const PlayingSound& sound, float seconds) {
    if (Loaded()) Engine::Start(Instance(), FadeSoundOut(sound, seconds));
}

} // namespace GameCore
