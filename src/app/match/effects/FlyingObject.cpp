/*
 * Flies a thrown item from the thrower's hand to its target and plays the sounds and effects of
 * the hit. Create builds the object and calls Init, which fixes the start and the length of the
 * flight; onFrame then follows the target, which may move, until Arrive ends it. The arc is a
 * separate upward speed, driven by the distance that should remain at constant speed rather than
 * by the real position.
 */
#include "app/match/effects/FlyingObject.h"

#include "app/common/audio/AudioManager.h"
#include "app/common/prefabs/PrefabObject.h"
#include "app/match/effects/Flashbang.h"
#include "app/match/objects/ItemAnimateController.h"
#include "app/match/scene/LevelController.h"
#include "app/match/views/AnimationController.h"
#include "app/match/views/MoveController.h"
#include "app/match/views/ViewsController.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/text/Format.h"
#include "engine/core/text/Strings.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/particles/ParticleSystem.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {

using Engine::Vector3;

namespace {

std::string SoundTagOf(const std::string& item) {
    return item == "ThrowingKnife" ? "knife" : Engine::ToLower(item);
}

} // namespace

void FlyingObject::Create(const Data::ThrowInfo& info) {
    constexpr float Speed = 12;
    // An explosive starts in the hand itself, larger and pitched by -90 degrees. Other items start
    // a tenth of the way along.
    const auto item = info.explosion ? Create(info.model, *info.from, *info.to, Speed, 0, 0.8f, -90)
                                     : Create(info.model, *info.from, *info.to, Speed, 0.1f, 0.4f, 0);
    if (item) item->explodes = info.explosion;
}

Engine::Handle<FlyingObject> FlyingObject::Create(
    const std::string& id,
    const Data::GameInstance& from,
    Data::GameInstance& to,
    float speed,
    float startDistancePoint,
    float scale,
    float startRotation) {
    const auto thrower = LevelController::GetMoveController(from.instanceId);
    if (!thrower) return {};
    const auto item = UI::PrefabObject::InstantiatePrefab(id, LevelController::instance()->container);
    item->transform().localScale(Vector3::One * 1.4f * scale);
    item->transform().eulerAngles({startRotation, thrower->transform().eulerAngles().y, 0});

    const auto missile = item->Add<FlyingObject>(id, to, speed);
    AudioManager::PlayIn3D(Engine::Format(AudioList::GameItemHitStart, missile->soundTag), thrower->object());
    // The start depends on the target's view, which the constructor has looked up by now.
    missile->Init(AnimationController::Of(from)->handThrow->transform().position(), startDistancePoint);
    return missile;
}

FlyingObject::FlyingObject(const std::string& item, Data::GameInstance& to, float speed)
    : _to(&to), targetView(LevelController::GetMoveController(to.instanceId)), soundTag(SoundTagOf(item)),
      _speed(speed) {}

void FlyingObject::onFrame() {
    const float seconds = clock().frameTime();
    // The target is checked before it is used, so the item stays where it is once the target is
    // disposed.
    if (seconds <= 0 || _to->Disposed()) return;
    localDistance -= _speed * seconds;
    Arch(seconds);

    const Vector3 aim = AimPoint();
    // _realSpeed carries the smoothing's velocity from frame to frame, and _speed caps it.
    const Vector3 next =
        Engine::Mathf::SmoothDamp(transform().position(), aim, _realSpeed, seconds, _speed, seconds);
    transform().LookAt(aim);
    transform().position(next + Vector3::Up * (localY * seconds));
    // Height is left out, so the arc can't delay the hit. The limit is a squared length: 0.2 means
    // about 0.45 units.
    if (Vector3::Scale(aim - next, {1, 0, 1}).SquaredLength() <= 0.2f) Arrive();
}

// With a share of 0.1 and 10 units between hand and target, the item starts 1 unit along and
// distance becomes 9. Arch needs this length to split the flight into its phases.
void FlyingObject::Init(Vector3 hand, float startDistancePoint) {
    const Vector3 start = Engine::Mathf::Lerp(hand, AimPoint(), startDistancePoint);
    distance = localDistance = start.Distance(AimPoint());
    transform().position(start);
    itemAnimateController = object()->Get<ItemAnimateController>();
    if (!itemAnimateController) itemAnimateController = object()->Add<ItemAnimateController>(); // no effects
    flyParticle = itemAnimateController->InitFlyingAnimation();
}

// A player's aim point lies midway between head and pelvis, on the view shown at the moment. A
// target without a view has only a map position, so the item's own height is used and the flight
// stays level apart from the arc.
Vector3 FlyingObject::AimPoint() const {
    if (!targetView) return _to->GetPosition().ToScene(transform().position().y);
    const auto& model = targetView->viewsController->CurrentView()->animationController;
    return (model->head->transform().position() + model->pelvis->transform().position()) / 2;
}

// The lift grows over the first third of the way and shrinks at half the rate over the other two,
// so it is used up at about the end. For 12 units at speed 12 it climbs to 2.4 in a third of a
// second and is back near 0 after one second.
void FlyingObject::Arch(float seconds) {
    if (localDistance > distance * 2 / 3)
        localY += 7.2f * seconds;
    else if (localY > 0)
        localY -= 3.6f * seconds;
}

void FlyingObject::Arrive() {
    if (targetView) {
        targetView->playerObject()->damageStream.Send(itemAnimateController->damageType);
        AudioManager::PlayIn3D(Engine::Format(AudioList::GameItemHit, soundTag), targetView->object());
    }
    if (explodes) Flashbang::Create(_to->GetPosition());
    // Must come before Destroy, which would take the child effects along with the item.
    LeaveEffectsBehind();
    object()->Destroy();
}

void FlyingObject::LeaveEffectsBehind() {
    if (const auto impact = itemAnimateController->InitHitAnimation()) impact->parent(object()->parent());
    if (!flyParticle) return;
    // The trail stops emitting but gets one more second under the new parent, so its last
    // particles can fade.
    for (const auto& system : flyParticle->FindAll<Engine::ParticleSystem>()) system->Stop();
    flyParticle->parent(object()->parent());
    flyParticle->DestroyAfter(1);
}

} // namespace GameCore
