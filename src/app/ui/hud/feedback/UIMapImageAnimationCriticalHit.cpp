/*
 * Plays a critical hit picture at a fixed place in the HUD. Init does the whole work; onFrame
 * calls it as well when the debug key is released, so the effect can be tried without a hit.
 */
#include "app/ui/hud/feedback/UIMapImageAnimationCriticalHit.h"

#include "app/client/match/LevelController.h"
#include "app/client/views/MoveController.h"
#include "app/ui/hud/feedback/PlayOnce.h"
#include "app/ui/kit/SimpleObjectPool.h"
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
    // The debug key can arrive while there is no local character, and then nothing is shown.
    if (!LevelController::characterController()) return;
    // Each hit asks the pool for a picture, instead of restarting one that is shared.
    const auto picture = pool->GetObject();
    picture->transform().localPosition(CriticalHitPosition);
    PlayOnce(picture);
}

void UIMapImageAnimationCriticalHit::onFrame() {
    if (debugKey.WasReleased()) Init();
}

} // namespace GameCore::UI
