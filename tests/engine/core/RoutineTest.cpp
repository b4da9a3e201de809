/*
 * Checks how a coroutine is resumed step by step, and how it behaves when it ends, throws, resumes
 * itself or is dropped while running. The coroutines below record their progress in a list owned
 * by the test, which they reach by pointer because their frames outlive the call that makes them.
 */
#include "engine/core/Routine.h"

#include <gtest/gtest.h>
#include <stdexcept>
#include <string>
#include <vector>

namespace Engine {
namespace {

using Steps = std::vector<std::string>;

Routine Count(Steps* steps, int count) {
    for (int i = 1; i <= count; ++i) {
        steps->push_back(std::to_string(i));
        co_yield Seconds{static_cast<float>(i)};
    }
    steps->push_back("end");
}

TEST(Routine, RunsToItsNextYieldAndTellsWhatItWaitsFor) {
    Steps steps;
    Routine routine = Count(&steps, 2);
    // Calling the coroutine only makes it; its body waits for the first Resume.
    EXPECT_TRUE(steps.empty());

    EXPECT_TRUE(routine.Resume());
    EXPECT_EQ(std::get<Seconds>(routine.waitsFor()).count, 1.0f);
    EXPECT_TRUE(routine.Resume());
    // This call runs the rest of the body and tells that no yield followed. Later calls do
    // nothing.
    EXPECT_FALSE(routine.Resume());
    EXPECT_FALSE(routine.Resume());
    EXPECT_EQ(steps, (Steps{"1", "2", "end"}));
}

Routine Fail() {
    co_yield NextFrame{};
    throw std::runtime_error("broken");
}

TEST(Routine, PassesOnTheExceptionThatEndsIt) {
    Routine routine = Fail();
    EXPECT_TRUE(routine.Resume());
    EXPECT_THROW(routine.Resume(), std::runtime_error);
    EXPECT_FALSE(routine.Resume());
}

struct Token {
    Steps* steps;
    ~Token() { steps->push_back("freed"); }
};

// The assignment drops the routine whose body is running. The frame, and the token in it, must
// last until the next yield and be freed there, so the line after the yield never runs.
Routine DropItself(Routine* self, std::shared_ptr<Token> token) {
    *self = Routine();
    token->steps->push_back("still running");
    co_yield NextFrame{};
    token->steps->push_back("never reached");
}

TEST(Routine, MayDropItselfWhileItRuns) {
    Steps steps;
    Routine routine = DropItself(&routine, std::make_shared<Token>(Token{&steps}));
    steps.clear(); // the moved-from temporary above
    EXPECT_FALSE(routine.Resume());
    EXPECT_EQ(steps, (Steps{"still running", "freed"}));
}

// Held by a routine's frame, this assigns to that routine again while the frame is being
// destroyed.
struct DropsAgain {
    Routine* routine;
    ~DropsAgain() { *routine = Routine(); }
};

Routine Hold(std::unique_ptr<DropsAgain> held) {
    (void)held;
    co_yield NextFrame{};
}

TEST(Routine, MayBeDroppedAgainByWhatItsFrameDestroys) {
    Routine routine;
    routine = Hold(std::make_unique<DropsAgain>(DropsAgain{&routine}));
    routine.Resume();
    routine = Routine();
    EXPECT_FALSE(routine);
}

Routine ResumeItself(Routine* self, Steps* steps) {
    steps->push_back("once");
    self->Resume();
    co_yield NextFrame{};
}

// The inner Resume must leave the running body alone, or "once" would be recorded twice.
TEST(Routine, DoesNotEnterItselfAgain) {
    Steps steps;
    Routine routine = ResumeItself(&routine, &steps);
    EXPECT_TRUE(routine.Resume());
    EXPECT_EQ(steps, (Steps{"once"}));
}

} // namespace
} // namespace Engine
