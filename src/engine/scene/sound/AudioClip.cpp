/*
 * Builds clips from recipes and renders their samples on first use. Parsing a field finds or makes
 * the clips of each recipe; a clip's constructor reads only the settings and layers. The first
 * call of `samples` mixes the layers, adds the echo and then scales the result to the peak.
 */
#include "engine/scene/sound/AudioClip.h"

#include "engine/core/math/Numbers.h"
#include "engine/scene/templates/AttributeReader.h"

#include <map>

namespace Engine {
namespace {

/// Returns one clip, or as many as the recipe has variants.
AudioClip::List MakeClips(const Element& recipe) {
    const std::string* const variants = recipe.Find("variants");
    if (!variants) return {std::make_shared<AudioClip>(recipe)};
    AudioClip::List clips;
    const int count = recipe.Blame("variants", [&] { return Parsed<int>(*variants); });
    // A count of 0 or less gives an empty list.
    for (int number = 1; number <= count; ++number)
        clips.push_back(std::make_shared<AudioClip>(recipe, number));
    return clips;
}

} // namespace

AudioClip::AudioClip(const Element& recipe, int variant) : ownName(recipe.Get("name")) {
    AttributeReader(recipe, {"name", "length", "loop", "peak", "echo", "variants"})
        .Read("length", seconds)
        .Read("loop", isLoop)
        .Read("peak", peak)
        .Read("echo", echo);
    if (seconds < 0.01f || seconds > 120) recipe.Fail("length must lie between 0.01 and 120 seconds");
    if (peak <= 0 || peak > 1) recipe.Fail("peak must lie between 0 and 1");
    // The layers take the clip's length, so it has to be read and checked first.
    for (const Element& layer : recipe.children) layers.emplace_back(layer, seconds);
    if (variant == 0) return;
    ownName += '_' + std::to_string(variant);
    // Variant 1 is shifted by 0, variant 2 by -1.5 and variant 3 by -3.
    for (SoundLayer& layer : layers) layer.Transpose(1.5f * static_cast<float>(1 - variant));
}

std::span<const float> AudioClip::samples() const {
    // An empty buffer means not rendered yet. The span points into the clip and is valid only as
    // long as the clip lives.
    if (rendered.empty()) Synthesise();
    return rendered;
}

void AudioClip::Synthesise() const {
    rendered.resize(Truncate(seconds * SampleRate));
    std::uint64_t seed = std::hash<std::string>()(ownName); // variants of one recipe get different noise
    for (const SoundLayer& layer : layers) layer.Render(rendered, isLoop, seed += 1000);
    if (echo.x > 0) AddEcho();

    // The tiny start value keeps a silent clip from dividing by zero.
    float loudest = 1e-6f;
    for (const float sample : rendered) loudest = std::max(loudest, std::abs(sample));
    constexpr float fadeSamples = 0.005f * SampleRate; // against a click where a layer or echo is cut off
    for (std::size_t i = 0; i < rendered.size(); ++i) {
        // Falls to 0 at the last sample. A loop isn't faded, since its end runs on into its start.
        const float fade =
            isLoop ? 1 : std::min(static_cast<float>(rendered.size() - 1 - i) / fadeSamples, 1.f);
        rendered[i] *= fade * peak / loudest;
    }
}

void AudioClip::AddEcho() const {
    // Repeats are taken from this copy, so that they don't echo each other. With a feedback of 0.5
    // the five gains run from 0.5 down to about 0.03.
    const std::vector<float> dry = rendered;
    const std::size_t delay = Truncate(echo.x * SampleRate);
    float gain = 1;
    for (std::size_t repeat = 1; repeat <= 5; ++repeat) {
        gain *= echo.y;
        // In a loop the tail wraps round to the start; otherwise it is cut at the end.
        for (std::size_t from = 0, to = repeat * delay; from < dry.size() && (isLoop || to < dry.size());
             ++from, ++to)
            rendered[to % dry.size()] += dry[from] * gain;
    }
}

void ParseField(std::string_view text, AudioClip::List& value) {
    // Keyed by the recipe's address, so fields that reach the same recipe share its clips and
    // their rendered samples.
    static std::map<const Element*, AudioClip::List> loaded;
    value.clear();
    for (const std::string_view path : SplitList(text)) {
        const Element* const file = Element::Load(path);
        if (!file) ThrowExpected("the path of a file of sounds", path);
        for (const Element& recipe : file->children) {
            if (!loaded.contains(&recipe)) loaded.emplace(&recipe, MakeClips(recipe));
            const AudioClip::List& clips = loaded.at(&recipe);
            value.insert(value.end(), clips.begin(), clips.end());
        }
    }
}

} // namespace Engine
