/*
 * Plays sounds through SDL's disk driver and checks the samples that arrive in a file. The fixture
 * starts a looping hum and opens the output; a test then feeds it, and Listen waits for the file
 * to grow, closes the output and reads the file back. The environment decides where a device
 * writes, so it has to be set before an output opens one.
 */
#include "engine/platform/SoundOutput.h"

#include "engine/core/Log.h"
#include "engine/scene/Probe.h"
#include "engine/scene/sound/AudioSource.h"
#include "engine/scene/templates/Element.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>
#include <optional>
#include <random>
#include <string>
#include <thread>
#include <utility>
#include <vector>

namespace Engine {
namespace {

/// The device is a file, which takes the sound some times faster than it would be heard.
class SoundOutputTest : public StageFixture {
protected:
    // One second of stereo: two floats for each sample step.
    static constexpr std::uintmax_t SecondBytes = 2 * sizeof(float) * SampleRate;

    SoundOutputTest() {
        ::setenv("SDL_AUDIODRIVER", "disk", true);
        ::setenv("SDL_DISKAUDIODELAY", "1", true);
        // The order matters: the driver and its file are named before the output is made. The hum
        // is a square wave without attack or release, so it has no silent samples of its own and a
        // zero in the file means a gap.
        WriteTo(file);
        Play("<Sound name='hum' length='1' loop='true' peak='0.5'><Square attack='0' release='0'/></Sound>")
            ->loop = true;
        output.emplace();
    }
    ~SoundOutputTest() override {
        for (const char* const name : {"SDL_AUDIODRIVER", "SDL_DISKAUDIODELAY", "SDL_DISKAUDIOFILE"})
            ::unsetenv(name);
        std::filesystem::remove(file);
    }

    // Puts each sound on an object of its own, so a new one sounds along with the hum instead of
    // replacing it.
    Handle<AudioSource> Play(std::string_view recipe) {
        const auto source = stage.root()->Create("source")->Add<AudioSource>();
        source->clip = std::make_shared<AudioClip>(Element::Parse(recipe, "recipe"));
        source->Play();
        return source;
    }

    static void WriteTo(const std::filesystem::path& path) {
        ::setenv("SDL_DISKAUDIOFILE", path.c_str(), true);
    }

    /// Lets the device play on for that long, and closes it. Returns the left speaker's samples from the
    /// first sound on.
    std::vector<float> Listen(int seconds) {
        // Counts from the present size, so the wanted seconds come on top of what has been written
        // already.
        const auto end =
            std::filesystem::file_size(file) + static_cast<std::uintmax_t>(seconds) * SecondBytes;
        while (std::filesystem::file_size(file) < end) std::this_thread::yield();
        // Closes the device first, so that the file no longer grows while it is read.
        output.reset();

        std::vector<float> samples;
        std::ifstream stream(file, std::ios::binary);
        // Reads whole stereo frames; a part of one at the end fails the read and ends the loop.
        // Zeros are dropped until the first sound, but kept after it, where they show gaps.
        for (float frame[2]; stream.read(reinterpret_cast<char*>(frame), sizeof frame);)
            if (!samples.empty() || frame[0] != 0) samples.push_back(frame[0]);
        return samples;
    }

    const std::filesystem::path file = std::filesystem::temp_directory_path() /
        ("SoundOutputTest-" + std::to_string(std::random_device()()));
    std::optional<SoundOutput> output;
};

TEST_F(SoundOutputTest, PlaysOnWhileAFrameTakesLong) {
    output->Feed();
    // Nothing calls Feed during these two seconds, as in a frame that takes long.
    const std::vector<float> heard = Listen(2);
    // Without this an empty recording would pass the count of zeros below.
    ASSERT_GT(heard.size(), SampleRate);
    EXPECT_EQ(std::ranges::count(heard, 0.f), 0);
}

TEST_F(SoundOutputTest, OpensADeviceThatWasLostOrMissingAtFirst) {
    const std::pair<const char*, const char*> cases[] = {
        {"/proc/self/uid_map", "The sound device was lost"}, // opens like a regular file, but refuses data
        {"/missing/device", "No sound device, so the game is silent"},
    };
    for (const auto& [device, warning] : cases) {
        const LogCapture log;
        output.reset();
        // The file has to go, because its return is the sign below that the output has opened a
        // device again.
        std::filesystem::remove(file);
        WriteTo(device);
        output.emplace();
        while (log.texts(LogLevel::Warning).empty()) output->Feed();
        EXPECT_THAT(log.texts(LogLevel::Warning), testing::StartsWith(warning));

        Play("<Sound name='missed' length='1' peak='1'><Square/></Sound>");
        WriteTo(file);
        while (!std::filesystem::exists(file)) {
            // Moves the fixture's clock on between attempts, so that a retry which depends on it
            // can come due.
            time.Advance(1);
            output->Feed();
        }
        // The missed sound has twice the peak of the hum, so the maximum would lie well above 0.5
        // if it were still played.
        EXPECT_NEAR(std::ranges::max(Listen(1)), 0.5f, 0.01f) << warning; // the hum alone
    }
}

} // namespace
} // namespace Engine
