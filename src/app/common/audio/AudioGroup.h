#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/scene/sound/AudioClip.h"

namespace GameCore {

/// Clips that play through one group of the mixer. It sits on or below the AudioManager's object.
class AudioGroup final : public Engine::Component {
public:
    static const Engine::FieldTable fields;

    std::string mixerGroup;
    bool isMusic = false;
    Engine::AudioClip::List sounds;
};

/// A clip with its way through the mixer.
struct RoutedClip {
    std::shared_ptr<const Engine::AudioClip> clip;
    std::string mixerGroup;
};

} // namespace GameCore
