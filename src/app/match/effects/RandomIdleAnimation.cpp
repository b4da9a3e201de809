/*
 * Starts an endless routine with the component, which waits for a random time and then plays
 * "Idle" on the animator.
 */
#include "app/match/effects/RandomIdleAnimation.h"

#include "engine/scene/RoutineRunner.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/templates/Describe.h"
#include "tools/Extensions.h"

namespace GameCore {

const Engine::FieldTable RandomIdleAnimation::fields =
    Engine::Describe<RandomIdleAnimation>("RandomIdleAnimation").Requires(Engine::Animator::fields);

void RandomIdleAnimation::onStart() { Engine::Start(this, Animate()); }

Engine::Routine RandomIdleAnimation::Animate() {
    constexpr float ShortestPause = 5;
    constexpr float PauseRange = 15;
    const auto animator = object()->Get<Engine::Animator>();
    while (true) {
        const auto random = static_cast<float>(Tools::Extensions::SharedRandom().NextDouble());
        // The pause is drawn anew each round, from 5 to just under 20 seconds; 0.4 gives 11.
        // Waiting first keeps models that start together from moving in step.
        co_yield Engine::Seconds{ShortestPause + PauseRange * random};
        animator->Play("Idle");
    }
}

} // namespace GameCore
