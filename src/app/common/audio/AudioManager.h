#pragma once

#include "app/common/audio/AudioList.h"
#include "app/common/audio/PlayingSound.h"
#include "backend/common/MonoSingleton.h"

#include <memory>

namespace GameCore {

/// Plays every sound of the game by name. Its template is "Prefabs/AudioManager", and its object outlives the
/// scene. Without a manager, as in a test of one screen, nothing plays.
class AudioManager final : public MonoSingleton<AudioManager> {
public:
    static const Engine::FieldTable fields;

    /// Whom 3D sounds are heard by: the character that the match camera shows.
    static inline Engine::Handle<Engine::SceneObject> listener;

    AudioManager();
    ~AudioManager() override;

    static bool isLoaded();
    /// Applies the stored volumes and silences the match's sounds.
    static void StartUp();

    /// Plays the clip of this name, or one of its variants "name_1", "name_2", ... Unless it may overlap, a
    /// sound that is already playing isn't started again. The result is empty if nothing was started.
    static PlayingSound Play(std::string_view name, float delay = 0, bool mayOverlap = true);
    /// Its volume and pan follow the target. It stops when the target is destroyed or deactivated.
    static PlayingSound PlayIn3D(
        std::string_view name,
        const Engine::Handle<Engine::SceneObject>& target,
        float delay = 0,
        bool mayOverlap = true,
        float loudness = 1);
    /// Makes a sound follow a target, as `PlayIn3D` does, or only places it once.
    static void AddSound3D(
        const PlayingSound& sound, const Engine::Handle<Engine::SceneObject>& target, bool isFollow = true);
    /// Stops a sound that follows a target.
    static void RemoveSound3D(const PlayingSound& sound);
    static PlayingSound LoopIn3D(std::string_view name, const Engine::Handle<Engine::SceneObject>& target);
    /// Is heard for at most 1.5 s from a point at a map direction, in degrees, and distance from the origin.
    static PlayingSound PlayInPseudo3D(
        std::string_view name,
        const Engine::Handle<Engine::SceneObject>& origin,
        float direction,
        float distance,
        float delay = 0,
        bool mayOverlap = true);
    /// Throws for a name that is no music.
    static void PlayBackground(std::string_view name);
    /// Synthesises the music of a match, which takes too long for a frame of the match itself.
    static void PrepareMatch(Data::Maps::Map map);
    /// Whether `Play` or `PlayBackground` knows the name.
    static bool Has(std::string_view name);

    /// Sets a channel of the mixer, and returns the volume clamped to 0.001 to 1.
    static float SetVolume(std::string_view channel, float volume);
    /// Moves a channel to the volume; from silence to full volume takes half a second.
    static void FadeVolume(std::string_view channel, float volume);
    /// Switches the match's sounds and the chase layers on or off.
    static void SetGameState(bool game);
    static void Mute(bool mute) { SetVolume("master", mute ? 0 : 1); }

    // Both are stored in the preferences.
    static float BackgroundVolume();
    static void BackgroundVolume(float v);
    static float SoundsVolume();
    static void SoundsVolume(float v);

    /// Lowers the music to a gain, or for some seconds.
    static void DumpBGMusic(float gain);
    static void SetTimeOfDumpFx(float seconds);
    static void DumpAllSounds();
    /// Fades a sound out.
    static void DumpSoundProgres(const PlayingSound& sound, float seconds);

private:
    struct State;

    void onCreate() override;
    void onFrame() override;
    /// Null without a manager.
    static State* Loaded();

    std::unique_ptr<State> state;
};

} // namespace GameCore
