#include "app/common/audio/SoundPlaceholder.h"

#include "app/common/audio/AudioManager.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable SoundPlaceholder::fields =
    Engine::Describe<SoundPlaceholder>("SoundPlaceholder")
        .Field("sound", &SoundPlaceholder::sound, {{"Bonfire", AudioList::Bonfire}});

void SoundPlaceholder::onStart() { Engine::Start(this, LoopOnceAudible()); }

Engine::Routine SoundPlaceholder::LoopOnceAudible() {
    // While the map loads there is no listener, and the sound would play at full volume.
    while (!AudioManager::listener) {
        co_yield Engine::NextFrame{};
    }
    AudioManager::LoopIn3D(sound, object());
}

} // namespace GameCore
