/*
 * Holds a handle exactly while the sound is switched on, so a new name or place passed in that
 * state has no effect until it has been switched off.
 */
#include "app/common/audio/LoopingSound.h"

#include "app/common/audio/AudioManager.h"

namespace GameCore {

void LoopingSound::Switch(bool on, std::string_view sound, const Engine::Handle<Engine::SceneObject>& place) {
    if (on == playing.has_value()) return;
    if (on) {
        playing = AudioManager::LoopIn3D(sound, place);
    } else {
        playing->Stop();
        playing.reset();
    }
}

} // namespace GameCore
