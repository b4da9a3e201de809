/*
 * Checks sounds that are made from recipes. Purity measures how much of a clip's power lies on a
 * note and its overtones, so that noise from the synthesis shows up as the rest. The other test
 * reads a recipe with variants from a temporary resource folder.
 */
#include "engine/scene/sound/AudioClip.h"

#include "engine/core/TemporaryResources.h"
#include "engine/scene/templates/Element.h"

#include <algorithm>
#include <complex>
#include <gtest/gtest.h>
#include <numbers>
#include <string>
#include <utility>

namespace Engine {
namespace {

/// Returns how much louder a note is than all that doesn't belong to it, in decibels, from one second of it.
double Purity(std::span<const float> second, int pitch) {
    // The span must hold exactly one second: every overtone then makes whole turns in it, and none
    // leaks into the others.
    double power = 0, note = 0;
    for (const float sample : second) power += double{sample} * double{sample} / SampleRate;
    for (int overtone = pitch; overtone < SampleRate / 2; overtone += pitch) {
        const auto step = std::polar(1., 2 * std::numbers::pi * overtone / SampleRate);
        std::complex<double> turn = 1, sum = 0;
        // Uses the present turn and then moves it on by one sample, which spares a sine and a
        // cosine for each.
        for (const float sample : second) sum += double{sample} * std::exchange(turn, turn * step);
        // A sine of amplitude A gives a mean of size A / 2, and twice its square is A * A / 2, the
        // sine's power.
        note += 2 * std::norm(sum / double{SampleRate});
    }
    return 10 * std::log10(note / (power - note));
}

TEST(AudioClipTest, BrightNotesHaveNoDigitalGrit) {
    const std::pair<int, const char*> cases[] = {
        {601, "<Saw pitch='601' length='3' lowPass='1100' resonance='0.8'/>"},  // a scream
        {523, "<Saw pitch='523' length='3' lowPass='2200'/>"},                  // a fanfare
        {241, "<Saw pitch='241' length='3' lowPass='2200' resonance='0.85'/>"}, // a hinge
        {197, "<Square pitch='197' length='3' lowPass='2000'/>"},               // an error
    };
    for (const auto& [pitch, layer] : cases) {
        const AudioClip clip(
            Element::Parse("<Sound name='note' length='3'>" + std::string(layer) + "</Sound>", "note"));
        // Takes the middle one of three seconds, away from the start and the end. 40 decibels mean
        // that the note has 10,000 times the power of the rest.
        EXPECT_GT(Purity(clip.samples().subspan(SampleRate, SampleRate), pitch), 40) << layer;
    }
}

TEST(AudioClipTest, VariantsOfARecipeHaveNumbersAndDiffer) {
    const TemporaryResources resources;
    resources.Write(
        "blows.xml", "<Sounds><Sound name='blow' length='0.1' variants='2'><Sine/></Sound></Sounds>");
    AudioClip::List clips;
    ParseField("blows", clips);
    ASSERT_EQ(clips.size(), 2);
    EXPECT_EQ(clips[0]->name(), "blow_1");
    EXPECT_EQ(clips[1]->name(), "blow_2");
    EXPECT_FALSE(std::ranges::equal(clips[0]->samples(), clips[1]->samples()));
}

} // namespace
} // namespace Engine
