/*
 * Takes a picture from the pool, puts it at a fixed place and leaves the animation and the hiding
 * to PlayOnce. Nothing is kept between calls, so each hit asks the pool anew.
 */
#include "app/match/hud/feedback/UIMapImageAnimationCriticalHit.h"

#include "app/common/kit/SimpleObjectPool.h"
#include "app/match/hud/feedback/PlayOnce.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "engine/scene/templates/Describe.h"

namespace GameCore::UI {
namespace {

constexpr Engine::Vector3 CriticalHitPosition{0, 150, 0};

} // namespace

// clang-format off
const Engine::FieldTable UIMapImageAnimationCriticalHit::fields =
    Engine::Describe<UIMapImageAnimationCriticalHit>("UIMapImageAnimationCriticalHit")
    .Field("pool", &UIMapImageAnimationCriticalHit::pool);
// clang-format on

void UIMapImageAnimationCriticalHit::Init() {
    // This also covers the debug key, which can be released while there is no character
    // controller.
    if (!LevelController::characterController()) return;
    const auto picture = pool->GetObject();
    picture->transform().localPosition(CriticalHitPosition);
    PlayOnce(picture);
}

void UIMapImageAnimationCriticalHit::onFrame() {
    if (debugKey.WasReleased()) Init();
}

} // namespace GameCore::UI
