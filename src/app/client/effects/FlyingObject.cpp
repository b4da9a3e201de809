/*
 * Flies the model of a thrown item from the thrower's hand to the target and plays the hit there.
 * Create builds the object and calls Launch at once, which sets the start, the pose and the
 * distances that the later frames rely on. Each onFrame then steers towards where the target is
 * now, with Arch adding height, until the item is close enough for Arrive to send the damage type,
 * play the effects and destroy the object.
 */
#include "app/client/effects/FlyingObject.h"

#include "app/client/audio/AudioManager.h"
#include "app/client/effects/Flashbang.h"
#include "app/client/match/LevelController.h"
#include "app/client/objects/ItemAnimateController.h"
#include "app/client/views/AnimationController.h"
#include "app/client/views/MoveController.h"
#include "app/client/views/ViewsController.h"
#include "app/ui/framework/prefabs/PrefabObject.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/Strings.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/particles/ParticleSystem.h"
#include "simulation/players/PlayerObject.h"

#include <utility>

namespace GameCore {

using Engine::Vector3;

namespace {

// The tag fills the sound name formats. It is the model name in lower case, except that the
// throwing knife goes by "knife".
std::string SoundTagOf(const std::string& item) {
    return item == "ThrowingKnife" ? "knife" : Engine::ToLower(item);
}

} // namespace

void FlyingObject::Create(const Data::ThrowInfo& info) {
    const auto thrower = LevelController::GetMoveController(info.from->instanceId);
    const auto target = LevelController::GetMoveController(info.to->instanceId);
    if (!thrower || !target) return;
    const auto item = UI::PrefabObject::InstantiatePrefab(info.model, LevelController::instance()->container);
    const Vector3 hand = AnimationController::Of(*info.from)->handThrow->transform().position();
    item->Add<FlyingObject>(info, target)->Launch(*thrower, hand);
}

FlyingObject::FlyingObject(const Data::ThrowInfo& info, Engine::Handle<MoveController> target)
    : _to(std::move(target)), soundTag(SoundTagOf(info.model)), explodes(info.explosion) {}

void FlyingObject::onFrame() {
    const float seconds = clock().frameTime();
    // The frame time also serves as the smoothing time below, so a frame without duration is
    // skipped.
    if (seconds <= 0 || _to->playerObject()->Disposed()) return;
    // This runs down at a fixed 12 units a second and isn't measured again when the target moves.
    // It only times the arc; arrival is decided by the real position.
    localDistance -= _speed * seconds;
    Arch(seconds);

    const Vector3 aim = AimPoint();
    // The smoothing time is a single frame, so the cap of `_speed` governs most of the flight.
    // `_realSpeed` carries the velocity from one frame to the next.
    const Vector3 next =
        Engine::Mathf::SmoothDamp(transform().position(), aim, _realSpeed, seconds, _speed, seconds);
    transform().LookAt(aim);
    transform().position(next + Vector3::Up * (localY * seconds));
    // Height is left out, because the arc may still hold the item above the aim point. The limit
    // is a squared length, so the item arrives within about 0.45 units.
    if (Vector3::Scale(aim - next, {1, 0, 1}).SquaredLength() <= 0.2f) Arrive();
}

void FlyingObject::Launch(const MoveController& thrower, Vector3 hand) {
    const std::string sound = Engine::Format(AudioList::GameItemHitStart, soundTag);
    if (AudioManager::Has(sound)) AudioManager::PlayIn3D(sound, thrower.object()); // most items have none

    // Explosives start right at the hand, other items a tenth of the way along.
    const Vector3 start = Engine::Mathf::Lerp(hand, AimPoint(), explodes ? 0 : 0.1f);
    // Both distances start equal, which puts Arch in its rising part.
    distance = localDistance = start.Distance(AimPoint());
    transform().position(start);
    // The factors come to 1.12 for explosives and 0.56 for other items.
    transform().localScale(Vector3::One * 1.4f * (explodes ? 0.8f : 0.4f));
    transform().eulerAngles({explodes ? -90.f : 0, thrower.transform().eulerAngles().y, 0});
    itemAnimateController = object()->Get<ItemAnimateController>();
    flyParticle = itemAnimateController->InitFlyingAnimation();
}

Vector3 FlyingObject::AimPoint() const {
    const auto& model = _to->viewsController->CurrentView()->animationController;
    return (model->head->transform().position() + model->pelvis->transform().position()) / 2;
}

// Lifts during the first third of the way and lets the lift fade at half that rate over the other
// two. With 9 units to fly, the first 3 take 0.25 s and raise `localY` to 1.8; the remaining 6
// take 0.5 s and bring it back to about 0.
void FlyingObject::Arch(float seconds) {
    if (localDistance > distance * 2 / 3)
        localY += 7.2f * seconds;
    else if (localY > 0)
        localY -= 3.6f * seconds;
}

void FlyingObject::Arrive() {
    _to->playerObject()->damageStream.Send(itemAnimateController->damageType);
    AudioManager::PlayIn3D(Engine::Format(AudioList::GameItemHit, soundTag), _to->object());
    if (explodes) Flashbang::Create(_to->playerObject()->GetPosition());
    LeaveEffectsBehind();
    // Comes last, since the steps before it still use the item's position in the scene tree and
    // its components.
    object()->Destroy();
}

void FlyingObject::LeaveEffectsBehind() {
    // Both effects move up to the item's parent, or they would be destroyed along with the item.
    if (const auto impact = itemAnimateController->InitHitAnimation()) impact->parent(object()->parent());
    if (!flyParticle) return;
    // The trail is stopped but kept for one more second, so that particles already in the air can
    // fade out.
    for (const auto& system : flyParticle->FindAll<Engine::ParticleSystem>()) system->Stop();
    flyParticle->parent(object()->parent());
    flyParticle->DestroyAfter(1);
}

} // namespace GameCore
