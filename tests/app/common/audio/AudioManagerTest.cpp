/*
 * Tests the audio manager through what can be observed from outside: the state of its sources, the
 * sound journal, the log and the stored preferences. The fixture instantiates the manager's
 * template and puts a listener at the origin, and time passes just when a test runs frames, so
 * fades and volumes can be checked at exact moments. A `PlayingSound` converts to false once its
 * sound has ended or if it could not start, and many tests rest on that. Listener and manager are
 * reached through static members, so a test that wants another manager first destroys the
 * fixture's.
 */
#include "app/common/audio/AudioManager.h"

#include "app/common/audio/AudioGroup.h"
#include "engine/core/Log.h"
#include "engine/core/Preferences.h"
#include "engine/scene/Probe.h"
#include "engine/scene/SoundJournal.h"
#include "engine/scene/templates/Template.h"

#include <gmock/gmock.h>
#include <numeric>
#include <set>
#include <utility>

namespace GameCore {
namespace {

struct AudioManagerTest : Engine::StageFixture {
    // Runs after the members are initialised, so the manager is instantiated before this listener
    // is set.
    AudioManagerTest() { AudioManager::listener = stage.root()->Create("listener"); }

    void Run(float seconds) {
        // An eighth of a second is exact in binary, so the sum gathers no rounding error:
        // `Run(0.5f)` is exactly 4 frames.
        for (float elapsed = 0; elapsed < seconds; elapsed += 0.125f) Frame(0.125);
    }
    Engine::Handle<Engine::SceneObject> At(Engine::Vector3 position) {
        const auto spot = stage.root()->Create("spot");
        spot->transform().position(position);
        return spot;
    }

    // Declared ahead of the manager so that it also captures what is logged while the manager is
    // instantiated.
    const Engine::LogCapture log;
    Engine::Preferences preferences;
    Engine::Handle<Engine::SceneObject> manager =
        Engine::Template::Load("Prefabs/AudioManager").Instantiate();
    Engine::Handle<Engine::AudioSource> music = manager->FindNamed("background")->Get<Engine::AudioSource>();
};

TEST_F(AudioManagerTest, PlaysVariantsAndReportsUnknownNames) {
    Engine::SoundJournal journal;
    // Repeats vanish in the set below, so sixty plays must bring up both variants and nothing
    // else.
    for (int i = 0; i < 60; ++i) AudioManager::Play("jack_foot_wood").Stop();
    const auto played = journal.Take();
    EXPECT_THAT(
        std::set(played.begin(), played.end()), testing::ElementsAre("jack_foot_wood_1", "jack_foot_wood_2"));

    EXPECT_FALSE(AudioManager::Play("nothing"));
    // The expected text is Russian for "Sound not found".
    EXPECT_EQ(log.texts(Engine::LogLevel::Warning), "Звук не найден: nothing\n");
}

TEST_F(AudioManagerTest, AClipThatCannotBeRegisteredIsLoggedAndLeftOut) {
    manager->Destroy();
    // Lets the destruction take effect before a second manager appears.
    Frame();
    Engine::Template::Parse(R"(<AudioManager>
      <AudioGroup mixerGroup="master/music" isMusic="true" sounds="sounds/music sounds/music"/>
      <AudioGroup mixerGroup="master/sound" sounds="sounds/menu sounds/menu sounds/items"/>
    </AudioManager>)")
        .Instantiate();
    EXPECT_TRUE(AudioManager::isLoaded());
    // The group lists sounds/menu twice before sounds/items, so this shows that a duplicate
    // doesn't end the loading.
    EXPECT_TRUE(AudioManager::Play(AudioList::GameItemThrow));
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Error),
        testing::AllOf(
            testing::HasSubstr("FATAL ERROR: Two tracks are named menu_background_music\n"),
            testing::HasSubstr("FATAL ERROR: Two sounds are named menu_click")));
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Info),
        testing::ContainsRegex("AudioManager.Awake\nAudioManager.Init\n(AudioManager.Init error\n)+"
                               "AudioManager.Init finished\n"));
}

TEST_F(AudioManagerTest, AManagerWithoutMusicStillPlaysItsSounds) {
    manager->Destroy();
    Frame();
    Engine::Template::Parse(R"(<AudioManager><AudioGroup sounds="sounds/menu"/></AudioManager>)")
        .Instantiate();
    EXPECT_TRUE(AudioManager::Play(AudioList::MenuClick));
    EXPECT_THAT(
        log.texts(Engine::LogLevel::Error),
        testing::HasSubstr("FATAL ERROR: no music with name menu_background_music"));
}

TEST_F(AudioManagerTest, ASoundThatFailsIsLogged) {
    // Takes the source away behind the manager's back. The next play must then log the exception
    // and return an empty sound instead of throwing.
    AudioManager::Play(AudioList::GameHeal).source()->object()->Destroy();
    Frame();
    EXPECT_FALSE(AudioManager::Play(AudioList::GameHeal));
    EXPECT_THAT(log.texts(Engine::LogLevel::Error), testing::StartsWith("System.Exception ex = "));
}

TEST_F(AudioManagerTest, AnExclusiveSoundWaitsForItsPredecessor) {
    // With false as the last argument, a sound is refused while the same one is still playing, and
    // accepted again after `Stop`.
    const PlayingSound first = AudioManager::Play(AudioList::GameHeal, 0, false);
    EXPECT_FALSE(AudioManager::Play(AudioList::GameHeal, 0, false));
    first.Stop();
    EXPECT_TRUE(AudioManager::Play(AudioList::GameHeal, 0, false));
}

TEST_F(AudioManagerTest, AnEndedSoundLeavesItsSourcesNextSoundAlone) {
    const PlayingSound old = AudioManager::LoopIn3D(AudioList::GameHeal, At({30, 0, 0}));
    const Engine::AudioSource* const source = old.source();
    old.Stop();
    const PlayingSound next = AudioManager::Play(AudioList::LobbyStart);
    // The second `Stop` comes from a handle whose source already plays something else. It must
    // neither end the new sound nor alter it. The assertion on the source proves that the source
    // really was reused; without that the test would show nothing.
    old.Stop();
    Run(0.25f);
    ASSERT_EQ(next.source(), source);
    EXPECT_EQ(source->volume, 1);
    EXPECT_FALSE(source->loop);
}

TEST_F(AudioManagerTest, SoundsIn3DFollowTheirTargetUntilItIsHidden) {
    const auto target = At({0.5f, 0, 0});
    const PlayingSound sound = AudioManager::LoopIn3D(AudioList::GeneratorWork, target);
    EXPECT_EQ(sound.source()->volume, 1);
    EXPECT_EQ(sound.source()->pan, 0);
    target->transform().position({-10, 0, 0});
    Run(5);
    // The two sounds differ in volume at the same distance of 10 units, so the falloff depends on
    // the sound.
    EXPECT_NEAR(sound.source()->volume, 0.265f, 0.001f);
    EXPECT_NEAR(AudioManager::PlayIn3D("mary_foot_grass", target).source()->volume, 0.385f, 0.001f);
    target->active(false);
    Frame();
    EXPECT_FALSE(sound);
}

// From a distance, the pan is 0.7 times the direction's share along the screen's horizontal, which
// is -(x + z) / √2 divided by the distance. For (-12, 0, 0) that is 0.7 × 0.707 = 0.495, and for
// (-12, 0, 11) it is 0.7 × 0.043 = 0.03. Close to the listener the pan shrinks, down to 0 at the
// same spot.
TEST_F(AudioManagerTest, BothEarsHearFromWhereASoundComes) {
    const std::pair<Engine::Vector3, float> cases[] = {
        {{-8, 0, -8}, 0.7f}, // to the right on the screen
        {{-12, 0, 0}, 0.495f},
        {{-12, 0, 11}, 0.03f},
        {{-11, 0, 12}, -0.03f},
        {{8, 0, 8}, -0.7f},
        {{1.5f, 0, 1.5f}, -0.087f},
        {{}, 0}};
    for (const auto& [offset, pan] : cases)
        EXPECT_NEAR(AudioManager::PlayIn3D(AudioList::GeneratorWork, At(offset)).source()->pan, pan, 0.001f);
}

TEST_F(AudioManagerTest, APlayingSoundCanBePlacedOnceOrMadeToFollow) {
    const auto target = At({-10, 0, 0});
    const PlayingSound sound = AudioManager::Play(AudioList::Bonfire);
    // Keeps the sound from running out during the frames below.
    sound.source()->loop = true;
    for (const bool isFollow : {false, true}) {
        target->transform().position({-10, 0, 0});
        AudioManager::AddSound3D(sound, target, isFollow);
        EXPECT_NEAR(sound.source()->volume, 0.265f, 0.001f);
        target->transform().position({});
        Frame();
        // The target has moved to the listener. A sound that follows is now at full volume, while
        // one placed once keeps the volume of its old place.
        EXPECT_EQ(sound.source()->volume == 1, isFollow);
    }
    AudioManager::RemoveSound3D(sound);
    EXPECT_FALSE(sound);
}

TEST_F(AudioManagerTest, AMapsFireCracklesOnceThereIsAListener) {
    const auto listener = std::exchange(AudioManager::listener, {});
    Engine::SoundJournal journal;
    Engine::Template::Load("maps/props/Fire").Instantiate();
    Run(0.5f);
    EXPECT_THAT(journal.Take(), testing::Not(testing::Contains("bonfire_loop")));

    AudioManager::listener = listener;
    Run(0.5f);
    // Four frames pass, yet the loop may be started just once.
    EXPECT_THAT(journal.Take(), testing::ElementsAre("bonfire_loop"));
}

TEST_F(AudioManagerTest, APseudo3DSoundComesFromItsDirectionAndIsCutShort) {
    const PlayingSound sound =
        AudioManager::PlayInPseudo3D(AudioList::GateOpenBunker, AudioManager::listener, 90, 6);
    EXPECT_GT(sound.source()->pan, 0.25f);
    // The sound must last beyond 1.25 seconds and be over by 1.875.
    Run(1.25f);
    EXPECT_TRUE(sound);
    Run(0.625f);
    EXPECT_FALSE(sound);
}

TEST_F(AudioManagerTest, MusicCrossFadesAndResumesWhereItWasLeft) {
    Run(5);
    EXPECT_EQ(music->volume, 1);
    AudioManager::PlayBackground(AudioList::GetBackgroundMusic(Data::Maps::Map::Village));
    Run(0.5f);
    // Half the volume after half a second means that the old track takes a second to fade out,
    // before the clip is changed.
    EXPECT_EQ(music->volume, 0.5f);
    Run(2);
    EXPECT_EQ(music->clip->name(), "game_temple_background_music");
    AudioManager::PlayBackground(AudioList::BackgroundMain);
    Run(1.25f);
    // The main track had played for 5 seconds and 1 more while fading out. The other track then
    // needs 1 second to fade, which leaves 0.25 for the resumed one: 6.25 in all, within the
    // tolerance.
    EXPECT_NEAR(music->time(), 6, 0.3f);
    // Unknown music throws, whereas an unknown sound merely logs a warning.
    EXPECT_THROW(AudioManager::PlayBackground("nothing"), std::logic_error);
}

TEST_F(AudioManagerTest, MusicIsLoweredOnRequestAndForAnEffect) {
    Run(2);
    AudioManager::DumpBGMusic(0.5f);
    Run(1);
    EXPECT_FLOAT_EQ(music->volume, 0.5f);

    AudioManager::DumpBGMusic(1);
    // The effect lowers the music to a quarter for 3 seconds; the two runs below add up to just
    // that time, after which the volume is full again.
    AudioManager::SetTimeOfDumpFx(3);
    Run(1);
    EXPECT_FLOAT_EQ(music->volume, 0.25f);
    Run(2);
    EXPECT_FLOAT_EQ(music->volume, 1);
}

TEST_F(AudioManagerTest, ASoundFadesOutAloneOrStopsWithAllOthers) {
    const PlayingSound fading = AudioManager::Play(AudioList::Bonfire);
    const PlayingSound other = AudioManager::LoopIn3D(AudioList::Bonfire, At({}));
    AudioManager::DumpSoundProgres(fading, 1);
    Run(0.5f);
    ASSERT_TRUE(fading);
    // The tolerance is a little more than one frame's share of the fade, 0.125.
    EXPECT_NEAR(fading.source()->volume, 0.5f, 0.13f);
    Run(0.75f);
    EXPECT_FALSE(fading);
    EXPECT_TRUE(other);

    AudioManager::DumpAllSounds();
    EXPECT_FALSE(other);
    EXPECT_FALSE(music->isPlaying());
}

TEST_F(AudioManagerTest, VolumesAreClampedStoredAndLogarithmic) {
    AudioManager::SoundsVolume(0.5f);
    AudioManager::BackgroundVolume(-1);
    // The decibels are 20 times the natural logarithm: 20 × ln 0.5 = -13.86. A decimal logarithm
    // would give -6.02.
    EXPECT_NEAR(manager->Get<Engine::AudioMixer>()->GetFloat("sound"), -13.86f, 0.01f);
    // The stored value is the clamped one; a lower bound above zero keeps the logarithm finite.
    EXPECT_EQ(preferences.GetFloat("AudioManager_BackgroundVolume"), 0.001f);
}

TEST_F(AudioManagerTest, EveryClipIsAudibleAndDoesNotClip) {
    for (const auto& group : manager->FindAll<AudioGroup>()) {
        for (const auto& clip : group->sounds) {
            const auto samples = clip->samples();
            // The sum of the squared samples. Its mean's square root is the effective loudness,
            // which must be neither inaudible nor much louder than that of other clips.
            const float energy = std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.f);
            EXPECT_THAT(
                std::sqrt(energy / static_cast<float>(samples.size())),
                testing::AllOf(testing::Gt(0.005f), testing::Lt(0.25f)))
                << clip->name();
            EXPECT_LE(std::ranges::max(samples), 0.7f) << clip->name();
        }
    }
}

} // namespace
} // namespace GameCore
