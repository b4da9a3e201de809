/*
 * Restarts three tweens together in an endless routine, which onEnable starts and onDisable stops.
 * The turn takes 0.4 seconds and the sand 2, so with 3 seconds between the rounds everything has
 * come to rest before the next one.
 */
#include "app/common/kit/decorations/Animation_HourGlass.h"

#include "app/common/kit/VarnickTweensAnimator.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"

namespace GameCore::UI {
namespace {

constexpr float TurningSeconds = 0.4f;
constexpr float SandSeconds = 2;
constexpr float SecondsBetweenTurns = 3;

} // namespace

// clang-format off
const Engine::FieldTable Animation_HourGlass::fields = Engine::Describe<Animation_HourGlass>("Animation_HourGlass")
    .Field("hourGlass", &Animation_HourGlass::hourGlass)
    .Field("topSand", &Animation_HourGlass::topSand)
    .Field("bottomSand", &Animation_HourGlass::bottomSand);
// clang-format on

void Animation_HourGlass::onCreate() {
    // Set once, before the first round, so these values replace those the tweens had before.
    hourGlass->duration = TurningSeconds;
    topSand->duration = bottomSand->duration = SandSeconds;
}

void Animation_HourGlass::onEnable() { running = Engine::Start(this, Run()); }

void Animation_HourGlass::onDisable() { Engine::Stop(running); }

Engine::Routine Animation_HourGlass::Run() {
    using namespace Varnick::Tools;
    while (true) {
        VarnickTweensAnimator::PlayFormStart(hourGlass);
        // Both fills run backwards from their end, beginning together with the turn and not after
        // it.
        VarnickTweensAnimator::PlayFormEnd(topSand);
        VarnickTweensAnimator::PlayFormEnd(bottomSand);
        co_yield Engine::Seconds{SecondsBetweenTurns};
    }
}

} // namespace GameCore::UI
