/*
 * Loops one sound in 3D at the component's own object as soon as the component starts. Templates
 * choose the sound by name through the field table.
 */
#include "app/client/audio/SoundPlaceholder.h"

#include "app/client/audio/AudioManager.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore {

const Engine::FieldTable SoundPlaceholder::fields =
    Engine::Describe<SoundPlaceholder>("SoundPlaceholder")
        .Field("sound", &SoundPlaceholder::sound, {{"Bonfire", AudioList::Bonfire}});

void SoundPlaceholder::onStart() { AudioManager::LoopIn3D(sound, object()); }

} // namespace GameCore
