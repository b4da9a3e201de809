/*
 * Checks that the clips of the audio manager's groups stay audible on speakers with little bass,
 * by comparing a clip's loudness before and after its low notes are filtered out. The samples are
 * widened to double once, and the filters work on copies, so one measurement does not affect the
 * next. With the environment variable SOUNDS set, the same pass also writes WAV files and prints a
 * table for comparison by ear.
 */
#include "app/common/audio/AudioGroup.h"
#include "engine/core/Preferences.h"
#include "engine/scene/Probe.h"
#include "engine/scene/templates/Template.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <numbers>
#include <numeric>
#include <span>
#include <vector>

namespace GameCore {
namespace {

using Samples = std::vector<double>;

/// A two-pole filter. Its gains are those above, around and below a frequency.
struct Filter {
    Samples operator()(Samples samples) const {
        // The tangent makes the corner land on the requested frequency after sampling; that
        // frequency must lie below half the sample rate.
        const double slope = std::tan(std::numbers::pi * frequency / Engine::SampleRate);
        double first = 0, second = 0;
        for (double& sample : samples) {
            // The high part is solved first from the two states kept from the previous sample,
            // because the band and low parts are built from it.
            const double high =
                (sample - (damping + slope) * first - second) / (1 + slope * (slope + damping));
            const double band = slope * high + first, low = slope * band + second;
            first = band + slope * high;
            second = low + slope * band;
            sample = above * high + around * band + below * low;
        }
        return samples;
    }

    double frequency, damping;
    double above = 1, around = 0, below = 0;
};

/// Returns what is heard from a speaker that is silent below a frequency.
Samples Above(double frequency, Samples samples) {
    // In series the four sections form an eighth-order Butterworth high-pass, falling about 48 dB
    // an octave: through Above(400) a 200 Hz tone loses some 48 dB.
    for (const double damping : {1.96, 1.66, 1.11, 0.39}) samples = Filter{frequency, damping}(samples);
    return samples;
}

double Energy(const Samples& samples) {
    return std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.);
}

/// Returns the loudness of the loudest 0.4 s, in LUFS.
double Loudness(const Samples& samples) {
    const Samples weighted = Filter{38, 2}(Filter{1682, 1.41, 1.585, 1.78, 1}(samples)); // as by the ear
    constexpr std::size_t window = 4 * Engine::SampleRate / 10;
    // The floor of 1e-9 keeps the logarithm finite for a silent clip.
    double energy = 0, loudest = 1e-9;
    for (std::size_t i = 0; i < weighted.size(); ++i) {
        energy += weighted[i] * weighted[i];
        // Dropping the oldest sample keeps exactly one window in the sum. A shorter clip is still
        // divided by the whole window, so 0.1 s of a steady tone reads 6 dB below 0.4 s of it.
        if (i >= window) energy -= weighted[i - window] * weighted[i - window];
        loudest = std::max(loudest, energy);
    }
    return 10 * std::log10(loudest / window) - 0.69;
}

void SaveWav(const std::filesystem::path& path, std::span<const float> samples) {
    std::ofstream file(path, std::ios::binary);
    const auto write = [&](auto... numbers) {
        (file.write(reinterpret_cast<const char*>(&numbers), sizeof numbers), ...);
    };
    constexpr std::uint16_t isFloat = 3, channels = 1, sampleSize = sizeof(float);
    constexpr std::uint32_t formatSize = 16, rate = Engine::SampleRate;
    const auto size = static_cast<std::uint32_t>(samples.size_bytes());
    file << "RIFF";
    // The 36 bytes are "WAVE" (4), the format chunk (8 + 16) and the header of the data chunk (8).
    write(size + 36);
    file << "WAVEfmt ";
    // The argument types set the layout: 2 + 2 + 4 + 4 + 2 + 2 bytes must add up to formatSize.
    write(formatSize, isFloat, channels, rate, rate * sampleSize, sampleSize, std::uint16_t{8 * sampleSize});
    file << "data";
    write(size);
    file.write(reinterpret_cast<const char*>(samples.data()), size);
}

/// Saves the clip, and prints its row of the table.
void Review(const Engine::AudioClip& clip, const Samples& samples) {
    SaveWav("build/sounds/" + clip.name() + ".wav", clip.samples());
    std::printf(
        "%7.2f  %6.1f  %12.1f  %9.0f %%  %s\n",
        double{clip.length()},
        Loudness(samples),
        Loudness(Above(400, samples)),
        100 * Energy(Above(4000, samples)) / Energy(samples),
        clip.name().c_str());
}

struct SoundRecipesTest : Engine::StageFixture {
    Engine::Preferences preferences;
};

TEST_F(SoundRecipesTest, SmallSpeakersPlayEveryClip) {
    const bool isReview = std::getenv("SOUNDS");
    if (isReview) {
        std::filesystem::create_directories("build/sounds");
        std::puts("seconds    LUFS  above 400 Hz  above 4 kHz  clip");
    }
    const auto manager = Engine::Template::Load("Prefabs/AudioManager").Instantiate();
    for (const auto& group : manager->FindAll<AudioGroup>()) {
        for (const auto& clip : group->sounds) {
            const Samples samples(clip->samples().begin(), clip->samples().end());
            // A clip at -20 LUFS must keep at least -32 above 200 Hz and -36 above 400 Hz.
            EXPECT_LE(Loudness(samples) - Loudness(Above(200, samples)), 12) << clip->name();
            EXPECT_LE(Loudness(samples) - Loudness(Above(400, samples)), 16) << clip->name();
            if (isReview) Review(*clip, samples);
        }
    }
}

} // namespace
} // namespace GameCore
