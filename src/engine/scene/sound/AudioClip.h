#pragma once

#include "engine/scene/sound/SoundLayer.h"

#include <memory>
#include <string>

namespace Engine {

/// A sound that is synthesised from a recipe when it is first heard: see docs/sound.md.
class AudioClip {
public:
    using List = std::vector<std::shared_ptr<const AudioClip>>;

    /// `variant` counts from 1; 0 is a recipe without variants.
    explicit AudioClip(const Element& recipe, int variant = 0);

    const std::string& name() const { return ownName; }
    float length() const { return seconds; }
    /// Mono, at `SampleRate`, within -1 and 1.
    std::span<const float> samples() const;

private:
    void Synthesise() const;
    void AddEcho() const;

    std::string ownName;
    float seconds = 0;
    bool isLoop = false;
    float peak = 0.5f;
    Vector2 echo; // delay and feedback
    std::vector<SoundLayer> layers;
    mutable std::vector<float> rendered;
};

/// A field holds the paths of resources with `<Sound>` recipes, and gets all of their clips.
void ParseField(std::string_view text, AudioClip::List& value);

} // namespace Engine
