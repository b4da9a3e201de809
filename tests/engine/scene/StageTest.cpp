/*
 * Pins down the contract of Stage: the order of work within a frame, posted actions, pausing,
 * quitting, nested frames and teardown. Probes, routines and posted actions append words to one
 * shared record, and comparing that text checks what ran and in which order. Only one Stage can
 * exist at a time, so the teardown case uses TEST without the fixture, which has a stage of its
 * own.
 */
#include "engine/scene/Stage.h"

#include "engine/core/Log.h"
#include "engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <stdexcept>
#include <string>
#include <thread>

namespace Engine {
namespace {

class StageTest : public StageFixture {};

// Waits before it writes, so starting it adds nothing to the record. It never ends by itself, and
// it keeps bare pointers, so the record and the word must outlive the object it runs on.
template <class Wait>
Routine Repeat(std::string* record, const char* word, Wait wait) {
    while (true) {
        co_yield wait;
        *record += word;
    }
}

TEST_F(StageTest, RunsAFrameInItsOrder) {
    const auto probe =
        MakeProbe("a", {{"frame", [this](Probe&) { stage.Post([this] { record += "posted "; }); }}});
    stage.drawing.Add([this] { record += "drawing "; });
    Start(probe, Repeat(&record, "endOfFrame ", EndOfFrame{}));
    Start(probe, Repeat(&record, "nextFrame ", NextFrame{}));
    Start(probe, Repeat(&record, "fixedStep ", FixedStep{}));
    // Gets a.start out of the way and leaves one post queued by a.frame, which is the "posted"
    // that opens the next frame.
    Frame();
    Taken();

    stage.Post([] { throw std::runtime_error("broken"); });
    const LogCapture log;
    // The object still takes part in the whole next frame, since destruction comes at its end.
    probe->object()->Destroy();
    // 0.05 seconds hold two fixed steps, hence the two pairs of a.fixed and fixedStep.
    Frame(0.05);
    EXPECT_EQ(
        Taken(),
        "posted a.fixed fixedStep a.fixed fixedStep a.frame nextFrame a.late drawing endOfFrame a.disable "
        "a.destroy ");
    EXPECT_EQ(log.texts(LogLevel::Error), "A posted action: broken\n");
}

TEST_F(StageTest, TakesPostsFromAnyThread) {
    std::thread([this] { stage.Post([this] { record += "answer"; }); }).join();
    EXPECT_EQ(Taken(), "");
    Frame();
    EXPECT_EQ(Taken(), "answer");
}

TEST_F(StageTest, TellsWhatHappensToTheApplication) {
    const auto probe = MakeProbe("a");
    MakeProbe("b")->enabled(false);
    Taken();
    stage.Pause();
    stage.Pause();
    time.Advance(60);
    stage.Resume();
    stage.Resume();
    EXPECT_EQ(Taken(), "a.pause a.resume ");
    Frame(0.02);
    EXPECT_EQ(Taken(), "a.start a.fixed a.frame a.late ");
    EXPECT_EQ(stage.clock().frameTime(), 0.02f);
    // The 60 seconds of the pause count as real time but not as frame time, and bring no extra
    // fixed steps.
    EXPECT_EQ(stage.clock().realTime(), 60.02);

    EXPECT_FALSE(stage.hasQuit());
    stage.Quit();
    stage.Quit();
    EXPECT_EQ(Taken(), "a.quit ");
    EXPECT_TRUE(stage.hasQuit());
}

TEST_F(StageTest, AQuitDuringAFrameIsAnnouncedOnceAfterIt) {
    MakeProbe("a", {{"frame", [this](Probe&) { stage.Quit(); }}});
    MakeProbe("b");
    Frame();
    EXPECT_THAT(Taken(), testing::EndsWith("b.late a.quit b.quit "));
    Frame();
    stage.Quit();
    EXPECT_THAT(Taken(), testing::Not(testing::HasSubstr("quit")));
}

Routine StepAndWait(Stage* stage) {
    stage->Step();
    co_yield NextFrame{};
}

TEST_F(StageTest, RefusesAFrameInsideAnother) {
    const LogCapture log;
    MakeProbe("a", {{"frame", [this](Probe&) { stage.Step(); }}});
    Frame();
    Frame();
    EXPECT_EQ(log.entries().size(), 2u);

    // If the nested Step ran, it would carry out the pending destruction while the probe is still
    // in its create callback.
    const auto destroyAtOnce = [this](Probe& probe) {
        probe.Destroy();
        stage.Step();
    };
    const auto destroyed = MakeProbe("b", {{"create", destroyAtOnce}});
    EXPECT_TRUE(destroyed) << "it ran inside its own callback";
    // The refused Step ends the routine before it reaches its co_yield, so Start returns it
    // finished.
    EXPECT_TRUE(Start(destroyed, StepAndWait(&stage))->finished());
    EXPECT_TRUE(destroyed);
    EXPECT_THROW(Stage(), std::logic_error);
    EXPECT_EQ(&Stage::Current(), &stage);
}

TEST(Stage, DestroysEverythingWhenItEnds) {
    // Declared outside the block because the probe still writes to it while the stage is being
    // destroyed.
    std::string record;
    {
        Stage stage;
        const auto object = stage.root()->Create("a");
        const auto respawn = [&](Probe& probe) { probe.object()->Clone(); };
        object->Add<Probe>(record, std::map<std::string, Probe::Action>{{"destroy", respawn}});
        record.clear();
    }
    EXPECT_EQ(record, "a.disable a.destroy ");
    EXPECT_THROW(Stage::Current(), std::logic_error);
}

} // namespace
} // namespace Engine
