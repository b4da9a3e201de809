/*
 * Renders one layer of a sound recipe into samples. The constructor fills the layer from an XML
 * element and rejects values that the rendering can't use. `Render` makes a fresh `Voice` for each
 * note that isn't a rest and adds its output to the buffer. A `Voice` yields its samples strictly
 * in order: it advances the phase, takes the waveform there, passes it through the filters that
 * are set and scales it by the envelope.
 */
#include "engine/scene/sound/SoundLayer.h"

#include "engine/core/Random.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/math/Numbers.h"
#include "engine/scene/templates/AttributeReader.h"

namespace Engine {
namespace {

float SineOfTurns(float turns) { return std::sin(2 * Mathf::Pi * turns); }

/// Sweeps by equal musical intervals.
float SweptFrequency(Vector2 range, float progress) {
    // Half-way from 200 to 800 Hz this gives 200 * 4^0.5 = 400, not 500. Both ends must be
    // positive, which the constructor of `SoundLayer` ensures.
    return range.x * std::pow(range.y / range.x, progress);
}

/// A two-pole state-variable filter, stable at any cut-off.
class SoundFilter {
public:
    void Tune(float cutOff, float resonance) {
        // The tangent grows without bound towards half the sample rate, so the cut-off is held at
        // 0.45 of the rate, about 9922 Hz.
        slope = std::tan(Mathf::Pi * std::min(cutOff / SampleRate, 0.45f));
        damping = 1.4f * (1 - std::clamp(resonance, 0.f, 0.97f));
    }
    void Feed(float input) {
        // `high` is solved first, because the band and low outputs of the same sample follow from
        // it. `first` and `second` carry the filter's memory to the next sample.
        high = (input - (damping + slope) * first - second) / (1 + slope * (slope + damping));
        const float band = slope * high + first;
        low = slope * band + second;
        first = band + slope * high;
        second = low + slope * band;
    }

    float low = 0, high = 0;

private:
    float slope = 0, damping = 0, first = 0, second = 0;
};

const std::initializer_list<std::string_view> LayerAttributes = {
    "pitch",
    "lowPass",
    "highPass",
    "resonance",
    "gain",
    "start",
    "length",
    "attack",
    "release",
    "decay",
    "vibrato",
    "tremolo",
    "notes",
    "step",
};

std::vector<std::optional<float>> ParseNotes(std::string_view text) {
    std::vector<std::optional<float>> notes;
    for (const std::string_view note : SplitList(text))
        notes.push_back(Parsed<std::optional<float>>(note == "." ? "" : note));
    return notes;
}

} // namespace

/// The state of one note while it is rendered.
class SoundLayer::Voice {
public:
    Voice(const SoundLayer& played, float semitones, std::uint64_t seed)
        : layer(played), transposition(std::exp2(semitones / 12)), noise(seed) {}

    float Next() {
        // Due on the very first call too, so the phase step and the filters are set before they
        // are used.
        if (sample++ % ControlPeriod == 0) Modulate();
        level += levelStep;
        phase += phaseStep;
        phase -= std::floor(phase);
        float value = Oscillate();
        if (layer.lowPass) {
            lowPass.Feed(value);
            value = lowPass.low;
        }
        if (layer.highPass) {
            highPass.Feed(value);
            value = highPass.high;
        }
        return value * level;
    }

private:
    static constexpr int ControlPeriod = 16; // samples; the costly curves are evaluated only this often

    void Modulate() {
        // Looks about a period ahead, because the level moves in equal steps and arrives at the
        // envelope's value only when the period ends.
        const float time = static_cast<float>(sample + ControlPeriod) / SampleRate;
        const float progress = time / layer.length;
        const float vibrato = std::exp2(layer.vibrato.y * SineOfTurns(layer.vibrato.x * time) / 12);
        phaseStep = SweptFrequency(layer.pitch, progress) * transposition * vibrato / SampleRate;
        period = 1 / phaseStep;
        if (layer.lowPass) lowPass.Tune(SweptFrequency(*layer.lowPass, progress), layer.resonance);
        if (layer.highPass) highPass.Tune(SweptFrequency(*layer.highPass, progress), 0);
        levelStep = (Envelope(time) - level) / ControlPeriod;
    }

    float Envelope(float time) const {
        const auto ramp = [](float elapsed, float duration) {
            // The minimum of a millisecond also keeps an attack or release of 0 from dividing by
            // zero.
            return Mathf::Clamp01(elapsed / std::max(duration, 1e-3f));
        };
        const float tremolo = 1 - layer.tremolo.y * (1 + SineOfTurns(layer.tremolo.x * time)) / 2;
        const float decayed = layer.decay > 0 ? std::exp(-time / layer.decay) : 1;
        return layer.gain * tremolo * decayed * ramp(time, layer.attack) *
            ramp(layer.length - time, layer.release);
    }

    float Oscillate() {
        switch (layer.wave) {
        case Wave::Sine:
            return SineOfTurns(phase);
        case Wave::Triangle:
            return 4 * std::abs(phase - 0.5f) - 1;
        case Wave::Saw:
            return Saw(phase);
        case Wave::Square:
            // Two saws half a turn apart differ by a constant: at phase 0.25 this is 0.5 - (-0.5)
            // = 1, at 0.75 it is -1. Both edges get the rounding of `Saw`.
            return Saw(phase < 0.5f ? phase + 0.5f : phase - 0.5f) - Saw(phase);
        case Wave::Noise:
            break;
        }
        return static_cast<float>(2 * noise.NextDouble() - 1);
    }

    /// The jump is rounded over a sample on either side: a sudden one would add false tones.
    float Saw(float turns) const {
        // With a period of 50, 0.99 turns lie half a sample before the jump, so 0.98 is lowered by
        // 0.5 * 0.5 to 0.73. Both sides meet at 0 on the jump itself.
        const float before = std::max(1 - (1 - turns) * period, 0.f);
        const float after = std::max(1 - turns * period, 0.f);
        return 2 * turns - 1 - before * before + after * after;
    }

    const SoundLayer& layer;
    const float transposition;
    Random noise;
    SoundFilter lowPass, highPass;
    int sample = 0;
    float phase = 0, phaseStep = 0, level = 0, levelStep = 0;
    float period = 0; // in samples
};

SoundLayer::SoundLayer(const Element& element, float clipLength) : length(0) {
    using enum Wave;
    wave = element.Blame("layer", [&] {
        return Choose<Wave>(
            element.name,
            {{"Sine", Sine}, {"Triangle", Triangle}, {"Saw", Saw}, {"Square", Square}, {"Noise", Noise}});
    });
    AttributeReader(element, LayerAttributes)
        .Read("pitch", pitch)
        .Read("lowPass", lowPass)
        .Read("highPass", highPass)
        .Read("resonance", resonance)
        .Read("gain", gain)
        .Read("start", start)
        .Read("length", length)
        .Read("attack", attack)
        .Read("release", release)
        .Read("decay", decay)
        .Read("vibrato", vibrato)
        .Read("tremolo", tremolo)
        .Read("step", step);
    if (const std::string* const text = element.Find("notes"))
        notes = element.Blame("notes", [&] { return ParseNotes(*text); });
    // A step of 0 counts as not given: the notes then share the remaining time evenly, so 3 notes
    // from 0.5 s in a clip of 2 s take 0.5 s each. The notes must be parsed by now.
    if (step == 0) step = (clipLength - start) / static_cast<float>(notes.size());
    if (length == 0) length = step;
    for (const Vector2 range : {pitch, lowPass.value_or(pitch), highPass.value_or(pitch)}) {
        if (range.x <= 0 || range.y <= 0) element.Fail("frequencies must be positive");
    }
    if (start < 0 || step <= 0 || length <= 0) element.Fail("the layer lies outside its sound");
}

void SoundLayer::Transpose(float semitones) {
    const float factor = std::exp2(semitones / 12);
    pitch = pitch * factor;
    if (lowPass) lowPass = *lowPass * factor;
    if (highPass) highPass = *highPass * factor;
}

void SoundLayer::Render(std::span<float> samples, bool wraps, std::uint64_t seed) const {
    for (std::size_t note = 0; note < notes.size(); ++note) {
        if (!notes[note]) continue;
        // Each note gets a seed of its own, so that its noise differs, yet the same `seed` renders
        // the same sound.
        Voice voice(*this, *notes[note], seed + note);
        const std::size_t first = Truncate((start + step * static_cast<float>(note)) * SampleRate);
        const std::size_t end = first + Truncate(length * SampleRate);
        // A `length` above `step` makes notes overlap, and they add up. When wrapping, sample 1003
        // of a buffer of 1000 lands on 3.
        for (std::size_t i = first; i < (wraps ? end : std::min(end, samples.size())); ++i)
            samples[i % samples.size()] += voice.Next();
    }
}

} // namespace Engine
