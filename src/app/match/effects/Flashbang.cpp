/*
 * Flashes the HUD white around an explosion. Create derives the peak from the local player's
 * distance and the fade from the stun, onFixedStep raises the intensity to that peak and lets it
 * sink, and the object destroys itself once the value is negative.
 */
#include "app/match/effects/Flashbang.h"

#include "app/common/prefabs/PrefabObject.h"
#include "app/match/hud/UIMap.h"
#include "app/match/scene/GeomUtils.h"
#include "app/match/scene/LevelController.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/widgets/Widget.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {
namespace {

constexpr float FlashRange = 15;

void WhitenScreen(float intensity) {
    if (const auto hud = UI::UIMap::inst()) hud->flashbang->alpha(Engine::Mathf::Clamp01(intensity));
}

} // namespace

// Needs a running level with a local player. At distance 6 of 15 the peak is 0.6, and from 15 on
// it is 0.
void Flashbang::Create(Tools::Point at) {
    const Data::PlayerObject& me = *LevelController::me();
    const auto flash =
        UI::PrefabObject::InstantiatePrefab("Flashbang", LevelController::instance()->container);
    flash->transform().position(GeomUtils::HeightRaycast(at) + Engine::Vector3::Up * 3);
    flash->Add<Flashbang>(Engine::Mathf::Clamp01(1 - me.Distance(at) / FlashRange), me.stunned.value());
}

Flashbang::Flashbang(float power, bool isStunned)
    : targetIntensity(power), decreaseModifier(isStunned ? -0.01f : -0.2f) {}

void Flashbang::onFixedStep() {
    if (intensity < 0) return object()->Destroy();
    // Passing the peak happens once, since the negative factor turns the rise into a fall. The 20
    // per second becomes -4, or -0.2 when stunned, so a full flash fades in about 0.25 or 5
    // seconds.
    if (intensity > targetIntensity) {
        deltaIntensity *= decreaseModifier;
        intensity = targetIntensity;
    }
    intensity += deltaIntensity * Engine::FrameClock::FixedStepSeconds;
    WhitenScreen(intensity);
}

// The HUD outlives a match that ends during the flash.
void Flashbang::onDestroy() { WhitenScreen(0); }

} // namespace GameCore
