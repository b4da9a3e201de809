/*
 * Checks the scheduler that gives coroutines their turns. StartCoroutine only queues a routine;
 * each Update then resumes, in starting order, those whose wait is over, and a routine runs until
 * its next co_yield. Most tests let routines write their names into a shared string and compare it
 * after each Update. The others look at what is left over: wait objects, allocations, held
 * pointers and profiler records. Routines may also stop, clear, dispose or destroy the scheduler
 * that is running them, and the tests fix what happens to the rest of that Update.
 */
#include "tools/RoutineScheduler.h"

#include "Allocations.h"
#include "engine/core/Log.h"
#include "engine/core/time/ManualTime.h"
#include "reactive/ConnectionCollector.h"
#include "tools/profiling/ProcessorProfiler.h"

#include <gtest/gtest.h>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>

namespace GameCore::Tools {
namespace {

using Engine::Routine;

/// Routines write down who had a turn; Update gives what was written in it.
struct RoutineSchedulerTest : testing::Test {
    std::string Update(float deltaTime = 0.2f) {
        // Emptied first, so the result shows the turns of this update alone.
        turns.clear();
        scheduler.Update(deltaTime);
        return turns;
    }

    void Turn(const char* name) { turns += name; }

    static Routine EveryUpdate(RoutineSchedulerTest* test, const char* name) {
        for (;;) {
            test->Turn(name);
            co_yield test->scheduler.WaitUpdate();
        }
    }

    static Routine Twice(RoutineSchedulerTest* test, const char* name) {
        test->Turn(name);
        co_yield Engine::NextFrame{};
        test->Turn(name);
    }

    std::string turns;
    std::map<std::string, std::shared_ptr<Coro>> handles;
    // Declared last and so destroyed first: routines still alive go while the string and handles
    // they use exist.
    RoutineScheduler scheduler;
};

TEST_F(RoutineSchedulerTest, GivesEveryLiveRoutineOneTurnPerUpdate) {
    // Routines take the test as a parameter because parameters are copied into the coroutine,
    // whereas captures stay in the lambda object and would be lost if it went first.
    const auto seconds = [](RoutineSchedulerTest* test) -> Routine {
        for (;;) {
            test->Turn("B");
            co_yield test->scheduler.WaitSeconds(0.5f);
        }
    };
    const auto nesting = [](RoutineSchedulerTest* test) -> Routine {
        test->Turn("C");
        co_yield test->scheduler.StartCoroutine(Twice(test, "c"));
        test->Turn("C");
    };
    const auto stoppingItself = [](RoutineSchedulerTest* test) -> Routine {
        test->Turn("D");
        co_yield Engine::NextFrame{};
        // Stopping itself does not cut the turn short: the routine runs on to its next co_yield
        // and is not resumed after it.
        test->scheduler.StopCoroutine(test->handles["D"]);
        test->Turn("D");
        co_yield Engine::NextFrame{};
        test->Turn("never");
    };
    const auto failing = [](RoutineSchedulerTest* test) -> Routine {
        test->Turn("E");
        co_yield Engine::NextFrame{};
        throw std::runtime_error("broken");
    };
    const auto stoppingEarlier = [](RoutineSchedulerTest* test) -> Routine {
        // The empty names find null handles, which StopCoroutine must accept. A and B are stopped
        // in the third and fourth turns, each after its own turn in that update.
        for (const char* earlier : {"", "", "A", "B"}) {
            test->Turn("F");
            test->scheduler.StopCoroutine(test->handles[earlier]);
            co_yield Engine::NextFrame{};
        }
    };
    const auto waitingForA = [](RoutineSchedulerTest* test) -> Routine {
        test->Turn("H");
        // A is stopped, not finished, and a stopped routine does not wake those that wait for it,
        // so this one waits on.
        co_yield test->handles["A"];
        test->Turn("never");
    };
    handles["A"] = scheduler.StartCoroutine(EveryUpdate(this, "A"));
    handles["B"] = scheduler.StartCoroutine(seconds(this));
    handles["C"] = scheduler.StartCoroutine(nesting(this));
    handles["D"] = scheduler.StartCoroutine(stoppingItself(this));
    handles["E"] = scheduler.StartCoroutine(failing(this));
    handles["F"] = scheduler.StartCoroutine(stoppingEarlier(this));
    handles["G"] = scheduler.StartCoroutine(EveryUpdate(this, "G"));
    handles["H"] = scheduler.StartCoroutine(waitingForA(this));
    // Starting runs nothing yet; the first turns come with the first Update.
    EXPECT_EQ(turns, "");

    const Engine::LogCapture log;
    const char* const timetable[] = {
        "ABCDEFGHc", // c, which C starts and waits for, has its first turn at once
        "ADFGc",     // the last turn of D, E and c
        "ACFG",      // F stops A
        "BFG",       // after 0.6 s; F stops B
        "G",
        "G",
    };
    // B waits 0.5 s from its turn in update 1. Updates 2 to 4 add 0.2 each, so it is due at 0.6,
    // in update 4. C goes on in update 3, after c has ended in update 2.
    for (const char* turnsDue : timetable) EXPECT_EQ(Update(), turnsDue);

    EXPECT_EQ(log.texts(Engine::LogLevel::Error), "RoutineScheduler: broken\n");
    // A routine that ends by an exception counts as finished, like one that returns. One that was
    // stopped, still runs or still waits does not.
    for (const char* ended : {"C", "E", "F"}) EXPECT_TRUE(handles[ended]->finished()) << ended;
    for (const char* stopped : {"A", "B", "D", "G", "H"})
        EXPECT_FALSE(handles[stopped]->finished()) << stopped;
}

TEST_F(RoutineSchedulerTest, CountsAWaitFromTheNextUpdateOn) {
    struct {
        const char* name;
        Engine::Wait (*make)(RoutineScheduler&);
        int updates;
    } const cases[] = {
        {"seconds", [](RoutineScheduler& s) -> Engine::Wait { return s.WaitSeconds(0.5f); }, 3},
        {"no time", [](RoutineScheduler& s) -> Engine::Wait { return s.WaitSeconds(0); }, 1},
        {"an update", [](RoutineScheduler& s) -> Engine::Wait { return s.WaitUpdate(); }, 1},
        {"another clock", [](RoutineScheduler&) -> Engine::Wait { return Engine::Seconds{100}; }, 1},
        {"nothing", [](RoutineScheduler&) -> Engine::Wait { return std::shared_ptr<Coro>(); }, 1},
    };
    const auto wait = [](RoutineScheduler* owner, decltype(cases[0].make) make) -> Routine {
        co_yield make(*owner);
    };
    for (const auto& c : cases) {
        const auto coro = scheduler.StartCoroutine(wait(&scheduler, c.make));
        // The first turn comes in this update, and its 10 seconds must not count towards the wait
        // that begins there. After it 0.5 s takes three updates of 0.2, and a wait of no time
        // still takes one.
        Update(10);
        int updates = 0;
        for (; !coro->finished(); ++updates) Update();
        EXPECT_EQ(updates, c.updates) << c.name;
    }
}

TEST_F(RoutineSchedulerTest, LetsAWaitObjectGoOnlyWhenNobodyHoldsIt) {
    const auto wait = [](std::shared_ptr<WaitForSecondsCoro> awaited) -> Routine { co_yield awaited; };
    std::shared_ptr<WaitForSecondsCoro> shared = scheduler.WaitSeconds(0.2f);
    // A plain pointer, so that remembering the object does not count as holding it.
    const WaitForSecondsCoro* const first = shared.get();
    scheduler.StartCoroutine(wait(shared));
    scheduler.StartCoroutine(wait(shared));
    for (int i = 0; i < 3; ++i) Update();
    // Both routines are done with the object by now, but shared still holds it, so it must not be
    // handed out with a new time.
    EXPECT_NE(scheduler.WaitSeconds(1).get(), first);

    shared.reset();
    Update();
    const auto a = scheduler.WaitSeconds(1), b = scheduler.WaitSeconds(2), c = scheduler.WaitSeconds(3);
    // Two objects may be free by now, this one and the one asked for just above, so the first may
    // come back as either a or b.
    EXPECT_TRUE(a.get() == first || b.get() == first);
    // The sum also shows that all three are different objects: if a and b were one, it would be 2
    // + 2 + 3 = 7.
    EXPECT_EQ(a->Seconds + b->Seconds + c->Seconds, 6);
}

TEST_F(RoutineSchedulerTest, AllocatesNothingPerWaitInSteadyState) {
    const auto busy = [](RoutineScheduler* owner, float seconds) -> Routine {
        for (;;) {
            co_yield owner->WaitSeconds(seconds);
            co_yield owner->WaitUpdate();
        }
    };
    for (int i = 0; i < 20; ++i) {
        scheduler.StartCoroutine(busy(&scheduler, 0.1f * static_cast<float>(i % 4)));
    }
    // Lets the scheduler's storage and its reused wait objects grow to the size they need before
    // counting starts.
    for (int i = 0; i < 100; ++i) scheduler.Update(0.1f);
    const std::size_t before = CountAllocations();
    for (int i = 0; i < 1000; ++i) scheduler.Update(0.1f);
    EXPECT_EQ(CountAllocations(), before);
}

TEST_F(RoutineSchedulerTest, FreesWhatARoutineHoldsAsSoonAsItIsOver) {
    const auto hold = [](std::shared_ptr<int>, bool ends) -> Routine {
        while (!ends) co_yield Engine::NextFrame{};
    };
    const auto token = std::make_shared<int>();
    const auto ending = scheduler.StartCoroutine(hold(token, true));
    const auto stopped = scheduler.StartCoroutine(hold(token, false));
    const auto disposed = scheduler.StartCoroutine(hold(token, false));
    const auto left = scheduler.StartCoroutine(hold(token, false));
    // One for the test and one for each routine, which holds its parameters even before its first
    // turn.
    EXPECT_EQ(token.use_count(), 5);
    Update();
    EXPECT_EQ(token.use_count(), 4);
    scheduler.StopCoroutine(stopped);
    // Stopping frees the coroutine at once, although the handle is still held here.
    EXPECT_EQ(token.use_count(), 3);
    disposed->Dispose();
    EXPECT_EQ(token.use_count(), 2);
    // Dispose on a handle frees the coroutine at once too, but it counts as finished only from the
    // next update on, which is when those that wait for it go on.
    EXPECT_FALSE(disposed->finished());
    Update();
    EXPECT_TRUE(disposed->finished());
    scheduler.Dispose();
    EXPECT_EQ(token.use_count(), 1);
    scheduler.StartCoroutine(hold(token, false)); // as a routine may that has just disposed its scheduler
    // A disposed scheduler takes no routines: the new one is dropped at once with all it holds.
    EXPECT_EQ(token.use_count(), 1);
}

TEST_F(RoutineSchedulerTest, EndsARoutineWithItsOwner) {
    struct Walker {
        Routine Walk(RoutineSchedulerTest* test) {
            for (;;) {
                test->Turn(name);
                co_yield Engine::NextFrame{};
            }
        }
        const char* name;
        // Declared last, so it is destroyed first and ends the walk while name still exists. Walk
        // uses its Walker by pointer and must not be resumed after that.
        Quillmoss::ConnectionCollector connections;
    };
    const auto waiting = [](RoutineSchedulerTest* test, std::shared_ptr<Coro> walk) -> Routine {
        co_yield walk;
        test->Turn("then");
    };
    std::optional<Walker> walker(std::in_place, "walk");
    const auto walk = scheduler.StartCoroutine(walker->Walk(this))->AddTo(walker->connections);
    scheduler.StartCoroutine(waiting(this, walk));
    EXPECT_EQ(Update(), "walk");
    EXPECT_EQ(Update(), "walk");
    walker.reset();
    // A routine ended through its owner's connections does wake those that wait for it, unlike one
    // ended by StopCoroutine.
    EXPECT_EQ(Update(), "then");
}

TEST_F(RoutineSchedulerTest, CanBeClearedAndDisposedByARoutine) {
    const auto clearing = [](RoutineSchedulerTest* test) -> Routine {
        // Clears the running routine as well: it keeps its turn up to the next co_yield and is
        // then gone. A routine started after the clearing stays.
        test->scheduler.Clear();
        test->scheduler.StartCoroutine(EveryUpdate(test, "new"));
        test->Turn("clear ");
        co_yield Engine::NextFrame{};
        test->Turn("never");
    };
    const auto disposing = [](RoutineSchedulerTest* test) -> Routine {
        test->scheduler.Dispose();
        co_yield Engine::NextFrame{};
        test->Turn("never");
    };
    scheduler.StartCoroutine(EveryUpdate(this, "old "));
    scheduler.StartCoroutine(clearing(this));
    scheduler.StartCoroutine(EveryUpdate(this, "old "));
    // The first old one had its turn before the clearing, the second is gone before its own, and
    // the new one still gets a turn in the same update.
    EXPECT_EQ(Update(), "old clear new");
    EXPECT_EQ(Update(), "new");

    scheduler.StartCoroutine(disposing(this));
    scheduler.StartCoroutine(EveryUpdate(this, "late"));
    // Dispose takes effect within the update: late, which stands behind the disposing routine, has
    // no turn.
    EXPECT_EQ(Update(), "new");
    EXPECT_EQ(Update(), "");
}

TEST_F(RoutineSchedulerTest, SumsItsTimeInTheSimulationsRecord) {
    namespace Records = Diagnostics::Profiler::ProcessorProfiler;
    Engine::ManualTime time;
    const auto slow = [](Engine::ManualTime* clock) -> Routine {
        clock->Advance(0.003);
        co_return;
    };
    const auto record = scheduler.Profiler = Records::GetNewProfiler();
    scheduler.StartCoroutine(slow(&time));
    Update();
    // This second passes outside Update, so it must not show in the record.
    time.Advance(1);
    record->EndTick();
    // The 0.003 s inside the routine are 30'000 units of a ten-millionth of a second.
    EXPECT_EQ(record->Scheduler.Max(), 30'000);

    scheduler.Dispose();
    // Disposing the scheduler also takes its record out of the registry.
    EXPECT_EQ(Records::GetProfiler(record->Index), nullptr);
}

// Destroys the scheduler that is running this very routine, then either ends or yields once more.
// The coroutine must stay alive until this turn is over, and Update may not touch the scheduler
// afterwards.
Routine DestroyScheduler(std::unique_ptr<RoutineScheduler>* owner, bool waitsAfterwards) {
    owner->reset();
    if (waitsAfterwards) co_yield Engine::NextFrame{};
}

TEST_F(RoutineSchedulerTest, MayBeDestroyedByOneOfItsRoutines) {
    for (const bool waitsAfterwards : {false, true}) {
        auto owned = std::make_unique<RoutineScheduler>();
        owned->StartCoroutine(DestroyScheduler(&owned, waitsAfterwards));
        owned->StartCoroutine(Twice(this, "late"));
        owned->Update(0.1f);
        EXPECT_FALSE(owned);
        // The routine queued behind it has no turn, although the update had already begun.
        EXPECT_EQ(turns, "");
    }
}

TEST_F(RoutineSchedulerTest, OwnerForgetsFinishedRoutinesButStopsRunningOnes) {
    Quillmoss::ConnectionCollector connections;
    scheduler.StartCoroutine(EveryUpdate(this, "a"))->AddTo(connections);
    for (int i = 0; i < 10'000; ++i) {
        scheduler.StartCoroutine(Twice(this, ""))->AddTo(connections);
        Update();
    }
    // Each short routine ends in the update after its first, so few live at a time. A small count
    // after 10'000 of them shows that the collector lets go of finished ones.
    EXPECT_LE(connections.Count(), 8u);
    connections.Dispose();
    EXPECT_EQ(Update(), "");
}

} // namespace
} // namespace GameCore::Tools
