/*
 * Shows one footprint and fades it in and out. Show takes over a step and picks the sprite for its
 * state, CheckVisibility sets the alpha to aim for, and onFrame moves the sprite's alpha towards
 * it until the step has expired and the mark frees itself.
 */
#include "app/match/views/StepPoolObject.h"

#include "app/match/scene/GeomUtils.h"
#include "config/CharacterData.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/rendering/SpriteRenderer.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/players/Step.h"
#include "simulation/world/LevelVisibility.h"

#include <utility>

namespace GameCore {

// clang-format off
const Engine::FieldTable StepPoolObject::fields = Engine::Describe<StepPoolObject>("StepPoolObject")
    .Field("step_green", &StepPoolObject::step_green)
    .Field("step_red", &StepPoolObject::step_red);
// clang-format on

void StepPoolObject::Show(std::shared_ptr<Data::Step> shown) {
    step = std::move(shown);
    transform().position(
        GeomUtils::HeightRaycast(step->position, step->position) + Engine::Vector3::Up * hightSpawn);
    transform().eulerAngles({0, step->rotation, 0});

    sprite = step->state == Data::PlayerState::Wounded ? step_red : step_green;
    for (const auto& each : {step_green, step_red}) each->enabled(each == sprite);
    sprite->flipX = step->flip;
    // The mark starts opaque, but its target stays 0 after Unlock, so it begins to fade unless
    // CheckVisibility raises the target.
    sprite->color.a = 1;
    // Comes last because onFrame dereferences step and sprite, which are set above.
    object()->active(true);
}

void StepPoolObject::CheckVisibility(const Data::PlayerObject& seer) {
    using namespace Common::Game;
    if (!inUse()) return;
    const float range = seer.data().visionDistance();
    const bool isSeen = seer.Distance(*step) <= range &&
        !IsBlocked(LevelVisibility::GetVisibility(seer, *step, range, true), VisibilityBlock::VisionBlock);
    _targetAlpha = isSeen ? 1 : 0;
}

void StepPoolObject::Unlock() {
    step = nullptr;
    _targetAlpha = 0;
    object()->active(false);
}

void StepPoolObject::onFrame() {
    const bool hasExpired = step->time <= 0;
    float& alpha = sprite->color.a;
    // Closes a share of the remaining gap: a frame of 0.02 s moves alpha by 2 * 0.02 = 4% of it.
    // Such steps approach 0 without reaching it, hence the 0.01 threshold below.
    alpha = Engine::Mathf::Lerp(alpha, hasExpired ? 0 : _targetAlpha, alphaDamping * clock().frameTime());
    if (hasExpired && alpha < 0.01f) Unlock();
}

} // namespace GameCore
