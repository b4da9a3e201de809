/*
 * Scales a vignette along with the flashlight effect on a maniac. Init ties its visibility to the
 * effect's `active` cell and restarts the countdown whenever `durationSync` changes, and onFrame
 * turns the time left into a scale. Reset ends both, and Init calls it first so that only one
 * maniac is followed.
 */
#include "app/match/hud/feedback/FlashlightCameraEffect.h"

#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "simulation/gameplay/effects/BonusEffects.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {

// clang-format off
const Engine::FieldTable FlashlightCameraEffect::fields =
    Engine::Describe<FlashlightCameraEffect>("FlashlightCameraEffect")
    .Field("vignette", &FlashlightCameraEffect::vignette);
// clang-format on

void FlashlightCameraEffect::Init(Data::PlayerObject& maniac) {
    Reset();
    auto* const dazzle = maniac.playerEffects->GetEffect<Common::Game::Effects::FlashlightEffect>();
    SetActive(vignette, dazzle->active()).AddTo(tails);
    const auto restart = [this, dazzle](std::int16_t synced) {
        // A synced value below 1 zeroes both times, which stops onFrame and avoids a division by
        // zero there.
        maxDuration = duration = synced < 1 ? 0 : dazzle->duration();
    };
    dazzle->durationSync.Bind(restart).AddTo(tails);
}

void FlashlightCameraEffect::Reset() {
    tails.Dispose();
    maxDuration = 0;
    vignette->active(false);
}

void FlashlightCameraEffect::onFrame() {
    if (maxDuration <= 0) return;
    duration -= clock().frameTime();
    // With the full time left the radius is 500 and the scale 0.5; at half time they are 750 and
    // 0.75, and at the end 1000 and 1.
    const float size = Engine::Mathf::Lerp(MaxRadius, MinRadius, duration / maxDuration);
    vignette->transform().localScale(Engine::Vector3::One * (size / MaxRadius));
}

} // namespace GameCore::UI
