/*
 * Checks the two clocks that a sound lives by. Frame moves the stage's time, which decides whether
 * a source is playing and where it stands; Hear mixes the next samples, which decides what reaches
 * the speakers. Neither moves the other, so a test can let one run ahead. The mix belongs to all
 * sources together, so it can carry sound over from one test to the next.
 */
#include "engine/scene/sound/AudioSource.h"

#include "engine/scene/Probe.h"
#include "engine/scene/SoundJournal.h"
#include "engine/scene/templates/Element.h"

#include <algorithm>

namespace Engine {
namespace {

struct AudioSourceTest : StageFixture {
    AudioSourceTest() {
        Hear(0.1f); // what the last test played fades out
        source->clip = std::make_shared<AudioClip>(
            Element::Parse("<Sound name='beep' length='1' peak='0.1'><Sine pitch='100'/></Sound>", "beep"));
    }

    /// Returns what the left or right speaker plays next.
    static std::vector<float> Hear(float seconds, int channel = 0) {
        // Left and right samples alternate, so channel 0 takes the even places and 1 the odd ones.
        std::vector<float> stereo(2 * static_cast<std::size_t>(seconds * SampleRate)), heard;
        AudioSource::MixAll(stereo);
        for (std::size_t i = channel; i < stereo.size(); i += 2) heard.push_back(stereo[i]);
        return heard;
    }

    Handle<AudioSource> source = stage.root()->Create("source")->Add<AudioSource>();
};

TEST_F(AudioSourceTest, PlaysThroughItsDelayUntilLengthOverPitchHasPassed) {
    const struct {
        float delay, pitch, start;
        int eighths;
    } cases[] = {{0, 1, 0, 8}, {0.5f, 1, 0, 12}, {0.25f, 2, 0, 6}, {0, 0.5f, 0.75f, 4}};
    // The time is the delay plus what is left of the clip over the pitch: 0.25 + 1 / 2 = 0.75
    // seconds are 6 eighths, and (1 - 0.75) / 0.5 = 0.5 seconds are 4.
    for (const auto& each : cases) {
        source->pitch = each.pitch;
        source->time(each.start);
        source->Play(each.delay);
        int eighths = 0;
        // The bound of 99 ends the loop even if the source never stops.
        for (; source->isPlaying() && eighths < 99; ++eighths) Frame(0.125);
        EXPECT_EQ(eighths, each.eighths);
    }
}

TEST_F(AudioSourceTest, LoopsUntilItStopsWorking) {
    SoundJournal journal;
    source->Play();
    source->loop = true;
    Frame(2.25);
    EXPECT_FLOAT_EQ(source->time(), 0.25f);
    // Goes beyond the clip's one second, so what is heard next can only come from the loop.
    Hear(1.5f);
    EXPECT_GT(std::ranges::max(Hear(0.1f)), 0.09f);
    source->object()->active(false);
    source->Play();
    EXPECT_FALSE(source->isPlaying());
    // Play was called twice, but on the inactive object it started nothing and left no entry.
    EXPECT_EQ(journal.Take(), std::vector<std::string>{"beep"});
}

TEST_F(AudioSourceTest, IsHeardAfterItsDelayAtItsPitchPanAndGain) {
    source->mixer = source->object()->Add<AudioMixer>();
    source->mixer->SetFloat("master", -12);
    source->mixer->SetFloat("sound", -8);
    source->mixer->SetFloat("music", -80);
    source->group = "master/sound";
    source->pitch = 2;
    source->pan = -1;
    source->Play(0.5f);
    EXPECT_EQ(std::ranges::max(Hear(0.5f)), 0);

    const std::vector<float> heard = Hear(0.25f);
    int cycles = 0;
    for (std::size_t i = 1; i < heard.size(); ++i) cycles += heard[i - 1] < 0 && heard[i] >= 0;
    // The pitch doubles 100 to 200 cycles a second, so a quarter of a second has 50.
    EXPECT_NEAR(cycles, 50, 1);
    // The gains along the group add up to -20 decibels, a factor of 0.1 on the peak of 0.1. The
    // music's -80 is not on that path.
    EXPECT_NEAR(std::ranges::max(heard), 0.01f, 0.0005f);
    EXPECT_EQ(std::ranges::max(Hear(0.1f, 1)), 0);
    // At double pitch the clip lasts 0.5 seconds, and 0.25 + 0.1 + 0.2 have now been heard, so it
    // is over.
    Hear(0.2f);
    EXPECT_EQ(std::ranges::max(Hear(0.1f)), 0);
}

TEST_F(AudioSourceTest, OnlyLoudSoundsAreBentSoThatManyAtOnceDoNotClip) {
    // Up to 0.7 the peak comes out as it went in; 1 is pressed to 0.93, and 3 to no more than 1.
    const std::pair<float, float> cases[] = {{0.3f, 0.3f}, {0.7f, 0.7f}, {1, 0.93f}, {3, 1}};
    for (const auto& [played, heard] : cases) {
        // The clip peaks at 0.1, so a peak of 0.7 takes a volume of 7.
        source->volume = played / 0.1f;
        source->Play();
        Hear(0.1f);
        EXPECT_NEAR(std::ranges::max(Hear(0.1f)), heard, 0.005f);
    }
}

TEST_F(AudioSourceTest, IsHeardInFullThoughALongFrameHasEndedItAndItsSourcePlaysAgain) {
    source->Play();
    Hear(0.1f);
    // Ends the sound for the stage, although the speakers have had only a tenth of it. The
    // remaining 0.9 seconds must still be heard, and then silence, since the second Play waits for
    // 5 seconds.
    Frame(2);
    source->Play(5);
    EXPECT_GT(std::ranges::max(Hear(0.8f)), 0.09f);
    EXPECT_GT(std::ranges::max(Hear(0.1f)), 0.09f);
    EXPECT_EQ(std::ranges::max(Hear(1)), 0);
}

TEST_F(AudioSourceTest, DoesNotAgeByTheFrameThatStartsIt) {
    const auto starter = MakeProbe("starter");
    const auto started = stage.root()->Create("started")->Add<AudioSource>();
    started->clip = source->clip;
    Frame();
    // Starts the sound from within a frame of 2 seconds. If that frame counted for it, its one
    // second would already be over.
    starter->actions["frame"] = [started](Probe&) { started->Play(); };
    Frame(2);
    EXPECT_TRUE(started->isPlaying());
}

} // namespace
} // namespace Engine
