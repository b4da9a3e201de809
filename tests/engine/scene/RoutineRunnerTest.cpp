/*
 * Starts routines on a component and checks in which frame they go on and what ends them. A
 * routine runs at once up to its first co_yield, and later steps of the stage take it on when its
 * wait is over. The helper routines write words to the fixture's record, which Taken reads and
 * empties, so a check sees just what came since the last one.
 */
#include "engine/scene/RoutineRunner.h"

#include "engine/core/Log.h"
#include "engine/scene/Probe.h"

#include <cmath>
#include <functional>
#include <limits>
#include <memory>
#include <stdexcept>
#include <string>

namespace Engine {

// A log text expected below holds the name Engine::Lamp, which a move into the unnamed namespace
// could change.
class Lamp final : public Component {};

namespace {

using Running = std::shared_ptr<RunningRoutine>;

class RoutineRunnerTest : public StageFixture {
protected:
    Handle<SceneObject> object = stage.root()->Create("lamp");
    Handle<Component> owner = object->Add<Lamp>();
};

// The routine keeps copies of the pointers, not of what they point to, so the record and the word
// must live until it ends.
Routine Note(std::string* record, const char* word, Wait wait) {
    *record += "begin ";
    co_yield wait;
    *record += word;
}

TEST_F(RoutineRunnerTest, GoesOnWhenItsWaitIsOver) {
    constexpr float nan = std::numeric_limits<float>::quiet_NaN();
    const struct {
        const char* name;
        Wait wait;
        // A wait in seconds takes its length divided by 0.015, rounded up, but at least one frame:
        // 5.3 / 0.015 is 353.3, so 354. The fixed step takes two, as 0.015 is short of 0.02 and
        // 0.03 is past it.
        int frames; // of 0.015 seconds
    } cases[] = {
        {"the next frame", NextFrame{}, 1},
        {"the end of the frame", EndOfFrame{}, 1},
        {"a fixed step", FixedStep{}, 2},
        {"three frames' time", Seconds{0.045f}, 3},
        {"a little more", Seconds{0.046f}, 4},
        {"more than a second", Seconds{5.3f}, 354},
        {"no time", Seconds{0}, 1},
        {"less than no time", Seconds{-1}, 1},
        {"not a number", Seconds{nan}, 1},
        {"nothing", std::shared_ptr<Awaitable>(), 1},
    };
    for (const auto& [name, wait, frames] : cases) {
        Frame(0.02 - std::fmod(stage.clock().gameTime(), 0.02)); // so that no part of a fixed step is left
        const Running routine = Start(owner, Note(&record, "end", wait));
        EXPECT_EQ(Taken(), "begin ") << name;
        // The limit lets the test fail, rather than run forever, if a wait never ends.
        int count = 0;
        for (; !routine->finished() && count < 1000; ++count) Frame(0.015);
        EXPECT_EQ(count, frames) << name;
        EXPECT_EQ(Taken(), "end") << name;
    }
}

TEST_F(RoutineRunnerTest, WaitsForTheNextFrameAlsoWhenStartedInOne) {
    const auto start = [this](Probe& probe) {
        // Keeps the next frame from starting a second routine. The running lambda survives this,
        // because Probe::Run calls a copy of it.
        probe.actions.clear();
        Start(&probe, Note(&record, "end ", NextFrame{}));
    };
    MakeProbe("a", {{"frame", start}});
    Taken();
    Frame();
    EXPECT_EQ(Taken(), "a.start a.frame begin a.late ");
    Frame();
    // A wait for the next frame ends between onFrame and onLateFrame.
    EXPECT_EQ(Taken(), "a.frame end a.late ");
}

Routine Nest(Handle<Component> owner, std::string* record, int depth, bool fails) {
    if (depth > 0) {
        // Each level waits for the one below, so the digits are written from the inside out, all
        // in the same frame.
        co_yield Start(owner, Nest(owner, record, depth - 1, fails));
    } else {
        co_yield EndOfFrame{};
        if (fails) throw std::runtime_error("broken");
    }
    *record += std::to_string(depth);
}

TEST_F(RoutineRunnerTest, GoesOnInTheFrameInWhichTheRoutineThatItWaitsForEnds) {
    Start(owner, Nest(owner, &record, 3, false));
    Frame();
    EXPECT_EQ(Taken(), "0123");

    const LogCapture log;
    Start(owner, Nest(owner, &record, 3, true));
    Frame();
    // The innermost routine throws before it writes its 0. To those that wait for it, a failure is
    // an end like any other, and one error is logged.
    EXPECT_EQ(Taken(), "123");
    EXPECT_EQ(log.texts(LogLevel::Error), "A routine of Engine::Lamp on \"lamp\": broken\n");
}

Routine WaitFor(std::string* record, Running other) {
    co_yield other;
    *record += "on";
}

TEST_F(RoutineRunnerTest, GoesOnWhenTheRoutineThatItWaitsForIsStopped) {
    const Running other = Start(owner, Note(&record, "end", Seconds{100}));
    Start(owner, WaitFor(&record, other));
    Frame();
    Stop(other);
    // Stop doesn't run the waiting routine itself; that goes on in the next frame.
    EXPECT_EQ(Taken(), "begin ");
    Frame();
    EXPECT_EQ(Taken(), "on");
}

Routine WaitForNothingForever(Handle<Component> owner, int* rounds) {
    while (true) {
        // An empty routine is finished at once. If such a wait were passed over within the frame,
        // this loop would never leave it.
        co_yield Start(owner, Routine());
        ++*rounds;
    }
}

TEST_F(RoutineRunnerTest, RunsOnceAFrameWhenItsWaitsAreOverAtOnce) {
    int rounds = 0;
    Start(owner, WaitForNothingForever(owner, &rounds));
    for (int i = 0; i < 3; ++i) Frame(0.1);
    EXPECT_EQ(rounds, 3);
}

/// Writes down when the routine that holds it is gone.
struct Witness {
    std::string* record;
    ~Witness() { *record += "gone "; }
};

Routine Do(std::string* record, std::function<void()> action) {
    // Lives in the routine's own state, so "gone" is written when that state is destroyed, also
    // when the routine is stopped halfway.
    const Witness witness{record};
    co_yield NextFrame{};
    // The action may end this very routine. It then still runs to its next co_yield and is
    // destroyed there, hence "still here gone ".
    action();
    *record += "still here ";
    co_yield NextFrame{};
    *record += "never reached ";
}

TEST_F(RoutineRunnerTest, MayEndItselfOrItsOwner) {
    // The first action captures this by reference and runs a frame after Start, when it has been
    // assigned.
    Running routine;
    const std::function<void()> actions[] = {
        [&] { Stop(routine); },
        [&] { object->active(false); },
        [&] { object->parent(stage.root()->FindNamed("hidden", Inactive::Include)); },
    };
    stage.root()->Create("hidden")->active(false);
    for (const auto& action : actions) {
        routine = Start(owner, Do(&record, action));
        Frame();
        EXPECT_EQ(Taken(), "still here gone ");
        EXPECT_TRUE(routine->finished());
        Stop(routine);
        object->parent(nullptr);
        object->active(true);
        Frame();
        EXPECT_EQ(Taken(), "");
    }
    Stop(nullptr);
}

TEST_F(RoutineRunnerTest, EndsWithItsOwner) {
    const auto start = [&] { return Start(owner, Do(&record, [] {})); };
    const Running first = start();
    owner->enabled(false);
    // Disabling the owner doesn't end its routines, but hiding its object does, at once.
    EXPECT_FALSE(first->finished());
    object->active(false);
    EXPECT_EQ(Taken(), "gone ");

    const LogCapture log;
    // On a hidden object the routine is refused: it comes back finished, with one log entry.
    EXPECT_TRUE(start()->finished());
    EXPECT_EQ(log.entries().size(), 1u);
    object->active(true);
    Taken();

    const Running second = start();
    owner->Destroy();
    Frame();
    // The destroyed owner lasts until the frame's end, so its routine goes on once more before it
    // is ended.
    EXPECT_EQ(Taken(), "still here gone ");
    EXPECT_TRUE(second->finished());
    EXPECT_TRUE(start()->finished());
}

TEST_F(RoutineRunnerTest, CallsLaterAlsoForAHiddenObject) {
    const auto call = [&] { return CallLater(owner, Seconds{1}, [this] { record += "called "; }); };
    call();
    object->active(false);
    call();
    Frame(0.9);
    EXPECT_EQ(Taken(), "");
    Frame(0.1);
    // One call was made before the object was hidden and one after; both come when 0.9 + 0.1 s are
    // over.
    EXPECT_EQ(Taken(), "called called ");

    Stop(call());
    const Running last = call();
    object->Destroy();
    Frame();
    EXPECT_TRUE(last->finished());
    // Longer than the delay, so a call that was stopped, or whose object was destroyed, would show
    // here.
    Frame(2);
    EXPECT_EQ(Taken(), "");
}

TEST_F(RoutineRunnerTest, RefusesAnOwnerThatIsOnNoObject) {
    const LogCapture log;
    {
        Lamp loose; // such as one whose constructor is still running, and may fail
        EXPECT_TRUE(CallLater(&loose, Seconds{0}, [this] { record += "called "; })->finished());
    }
    // The lamp is gone by now, so a call that had been kept would have no owner left.
    Frame();
    EXPECT_EQ(Taken(), "");
    EXPECT_EQ(log.entries().size(), 1u);
}

} // namespace
} // namespace Engine
