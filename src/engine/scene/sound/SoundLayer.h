#pragma once

#include "engine/core/math/Vector2.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace Engine {

struct Element;

inline constexpr int SampleRate = 22050;

/// One voice of a sound recipe: an oscillator or noise, through a filter and an envelope, once per note.
/// docs/sound.md describes the attributes.
class SoundLayer {
public:
    SoundLayer(const Element& element, float clipLength);

    /// Shifts the filters with the pitch.
    void Transpose(float semitones);
    /// Adds the layer to the samples. With `wraps`, what reaches past their end continues at their start.
    void Render(std::span<float> samples, bool wraps, std::uint64_t seed) const;

private:
    enum class Wave { Sine, Triangle, Saw, Square, Noise };
    class Voice;

    Wave wave = Wave::Sine;
    Vector2 pitch{440, 440}; // this and the cut-offs sweep from x to y, in hertz
    std::optional<Vector2> lowPass, highPass;
    float resonance = 0;
    float gain = 0.5f;
    float start = 0, length, attack = 0.005f, release = 0.02f, decay = 0;
    Vector2 vibrato, tremolo;                     // rate and depth
    std::vector<std::optional<float>> notes{0.f}; // semitones above `pitch`; none is a rest
    float step = 0;
};

} // namespace Engine
