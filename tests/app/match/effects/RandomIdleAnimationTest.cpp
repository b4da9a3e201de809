/*
 * Steps an animator in frames of 0.1 seconds and measures, three times in a row, how long it takes
 * until the state "Idle" plays.
 */
#include "app/match/effects/RandomIdleAnimation.h"

#include "engine/scene/Probe.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/templates/Template.h"

namespace GameCore {
namespace {

using RandomIdleAnimationTest = Engine::StageFixture;

TEST_F(RandomIdleAnimationTest, PlaysWithPausesOfFiveToTwentySeconds) {
    const auto animator =
        Engine::Template::Parse("<Animator set='animations/figure' with='RandomIdleAnimation'/>")
            .Instantiate()
            ->Get<Engine::Animator>();
    animator->SetInteger("state", 5); // a dead figure keeps still between the animations
    for (int round = 0; round < 3; ++round) {
        float pause = 0;
        // If the animation never came, the limit of 30 would end the loop and the upper bound of
        // 20.2 would fail.
        do {
            Frame(0.1);
            pause += 0.1f;
        } while (animator->currentState() != "Idle" && pause < 30);
        EXPECT_GE(pause, 4.9f);
        EXPECT_LE(pause, 20.2f);
    }
}

} // namespace
} // namespace GameCore
