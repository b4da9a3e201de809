/*
 * Steps the routines of kit tasks by hand to see when the work runs, how often, and who finishes
 * it. The work counts its runs in a shared integer, so a task's result tells how many runs were
 * completed.
 */
#include "services/kit/Task.h"

#include <gtest/gtest.h>

namespace QuendryKit::Tools {
namespace {

/// Counts its runs in the result, and takes two frames.
Engine::Routine Work(std::shared_ptr<int> runs, Task<int>::Context task) {
    // The first Resume stops here, and the second sets the result. Resuming by hand doesn't wait
    // for the five seconds.
    co_yield Engine::Seconds{5};
    task->SetResult(++*runs);
}

void Finish(Engine::Routine routine) {
    while (routine.Resume()) continue;
}

TEST(KitTask, DoesItsWorkOnEachExecuteOrOnlyOnce) {
    const std::pair<Task<int>::Creation, int> cases[] = {
        {Task<int>::Creation::OnExecute, 2}, {Task<int>::Creation::AtOnce, 1}};
    for (const auto& [creation, runs] : cases) {
        // Each case gets its own counter. Two calls of Execute give 2 when each creates the work
        // anew, and 1 when it was created once.
        Task<int> task(std::bind_front(Work, std::make_shared<int>()), creation);
        EXPECT_FALSE(task.IsFinished());
        EXPECT_THROW(task.Result(), std::logic_error);
        Finish(task.Execute());
        Finish(task.Execute());
        Finish(task.WaitForCompleteness());
        EXPECT_EQ(task.Result(), runs);
    }
}

TEST(KitTask, WaitingDoesNotHurryTheWork) {
    Task<int> task(std::bind_front(Work, std::make_shared<int>()), Task<int>::Creation::AtOnce);
    Engine::Routine work = task.Execute();
    Engine::Routine waiter = task.WaitForCompleteness();
    EXPECT_TRUE(work.Resume());
    EXPECT_EQ(std::get<Engine::Seconds>(work.waitsFor()).count, 5);
    for (int frame = 0; frame < 3; ++frame) EXPECT_TRUE(waiter.Resume());
    EXPECT_FALSE(task.IsFinished());

    // The dropped routine had stopped before its increment. The waiter now brings the task to its
    // end, and the count is 1.
    work = {}; // stopped half-way
    Finish(std::move(waiter));
    EXPECT_EQ(task.Result(), 1);
}

TEST(KitTask, FakeAndWaitTasksTakeTheirResultFromElsewhere) {
    auto fake = Task<std::string>::CreateFakeTask("known");
    auto wait = Task<std::string>::CreateWaitTask(fake);
    Engine::Routine waiting = wait.Execute();
    EXPECT_TRUE(waiting.Resume());
    EXPECT_FALSE(fake.IsFinished());

    EXPECT_FALSE(fake.Execute().Resume());
    EXPECT_FALSE(waiting.Resume());
    EXPECT_EQ(wait.Result(), "known");

    // The task is a temporary, so the routine must itself keep what it still needs. Even without
    // work it takes one frame.
    Engine::Routine nothing = Task<TaskVoid>({}).WaitForCompleteness();
    EXPECT_TRUE(nothing.Resume());
    EXPECT_FALSE(nothing.Resume());
}

} // namespace
} // namespace QuendryKit::Tools
