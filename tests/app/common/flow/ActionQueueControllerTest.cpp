/*
 * Checks that unlocking or calling the queue runs a single waiting action, and that a locked queue
 * holds its actions back until it is unlocked.
 */
#include "app/common/flow/ActionQueueController.h"

#include "engine/scene/Stage.h"

#include <gtest/gtest.h>

namespace GameCore {
namespace {

TEST(ActionQueueControllerTest, RunsOneActionAtATimeAndNoneWhileLocked) {
    Engine::Stage stage;
    ActionQueueController& queue = ActionQueueController::Inst();
    std::string ran;
    const auto add = [&](char name) { queue.AddAction([&ran, name] { ran += name; }); };

    add('a');
    add('b');
    queue.Unlock();
    EXPECT_EQ(ran, "a");

    queue.Lock();
    queue.CallAction();
    add('c');
    EXPECT_EQ(ran, "a");

    queue.Unlock();
    EXPECT_EQ(ran, "ab");
    queue.CallAction();
    // Nothing is left to run after c; this call must leave no action active.
    queue.CallAction();
    EXPECT_EQ(ran, "abc");
    EXPECT_FALSE(queue.HasActive());
}

} // namespace
} // namespace GameCore
