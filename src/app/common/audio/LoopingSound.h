#pragma once

#include "app/common/audio/PlayingSound.h"
#include "engine/scene/SceneObject.h"

#include <optional>
#include <string_view>

namespace GameCore {

/// A 3D sound that repeats for as long as something lasts.
class LoopingSound {
public:
    /// Starts or stops the sound. Does nothing if it already is in that state.
    void Switch(bool on, std::string_view sound, const Engine::Handle<Engine::SceneObject>& place);

private:
    std::optional<PlayingSound> playing;
};

} // namespace GameCore
