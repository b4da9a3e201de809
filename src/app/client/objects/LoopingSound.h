#pragma once

#include "engine/scene/SceneObject.h"

#include <string_view>

namespace Engine {
class AudioSource;
}

namespace GameCore {

/// A 3D sound that repeats for as long as something lasts.
class LoopingSound {
public:
    /// Starts or stops the sound. Does nothing if it already is in that state.
    void Switch(bool on, std::string_view sound, const Engine::Handle<Engine::SceneObject>& place);

private:
    Engine::Handle<Engine::AudioSource> source;
    bool isOn = false;
};

} // namespace GameCore
