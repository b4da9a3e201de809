/*
 * Shows one simulation door: its swing, the shaking and dust of a blow, and its flight once it
 * breaks. onStart prepares the body and collider that the reactions use, and door() then
 * subscribes those reactions to the simulation. The body stays kinematic except for a short time
 * after a blow, or from the break until DisablePhysics. The _broken flag ties the reactions
 * together: once set, it ends the shaking, keeps the body dynamic and lets touches make a sound.
 */
#include "app/match/objects/DoorController.h"

#include "app/common/audio/AudioList.h"
#include "app/common/prefabs/PrefabObject.h"
#include "app/match/scene/LevelBehaviour.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/TransparentObject.h"
#include "engine/core/text/Format.h"
#include "engine/scene/Layers.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/physics/Collider.h"
#include "engine/scene/physics/RigidBody.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/objects/Door.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"
#include "tools/Extensions.h"

#include <cmath>

namespace GameCore {
namespace {

constexpr Engine::Seconds DoorSettleTime{0.2f};
constexpr float DoorClosingShare = 0.3f;
constexpr float DoorBreakImpulse = 8;
constexpr float DoorShakeRange = 0.05f;

// The order must follow DoorType, since PlayDoorSound indexes this table by the enum's value:
// metal is 1 and picks the second entry.
const Engine::Choices<DoorType> DoorTypeNames{
    {"wood", DoorType::wood}, {"metal", DoorType::metal}, {"gate", DoorType::gate}};

} // namespace

// clang-format off
const Engine::FieldTable DoorController::fields = Engine::Describe<DoorController>("DoorController")
    .Extends(MapObjectController::fields)
    .Field("hits", &DoorController::hits)
    .Field("type", &DoorController::type, DoorTypeNames)
    .Field("openTween", &DoorController::openTween);
// clang-format on

void DoorController::door(Data::Door& v) {
    // Swing reads the door through _door, so this must be set before the call below.
    _door = std::static_pointer_cast<Data::Door>(v.shared_from_this());
    AdoptSpawnPoint(v);
    v.hits = hits;
    v.hitStream.Listen(WhileAlive(&DoorController::OnHit)).AddTo(v.tails);
    v.brokenStream.Listen(WhileAlive(&DoorController::OnBroken)).AddTo(v.tails);
    v.opened->ListenUpdates(WhileAlive(&DoorController::OnOpened)).AddTo(v.tails);
    // A door that is already open swings directly, without the sound that OnOpened would add.
    if (v.opened->value()) Swing(true);
    if (v.destructed->value()) object()->active(false);
}

void DoorController::ExportPrepare(Data::GameInstance& instance) const {
    dynamic_cast<Data::Door&>(instance).hits = hits;
}

void DoorController::TweenAlpha() { _transparency->targetAlpha = 0; }

Engine::Routine DoorController::CheckVelocity() {
    // Gives the leaf time to start moving; a velocity that is still zero would end the loop at
    // once.
    co_yield Engine::Seconds{0.25f};
    while (rigidBody->velocity() != Engine::Vector3{}) co_yield Engine::Seconds{0.1f};
    DisablePhysics();
}

void DoorController::DisablePhysics() {
    rigidBody->isKinematic = true;
    collider->enabled(false);
}

void DoorController::onStart() {
    openTween->onFinished.Add(this, &DoorController::OnSwingFinished);
    rigidBody = object()->Add<Engine::RigidBody>();
    rigidBody->isKinematic = true;
    rigidBody->touched->Add(WhileAlive(&DoorController::OnTouch));
    collider = object()->Find<Engine::Collider>();
    doors[spawnId()] = this;

    _transparency = object()->Add<TransparentObject>();
    _transparency->alphaDamping = 1;
    _transparency->AddRenderers(object());
}

void DoorController::OnOpened(bool opened) {
    if (opened && !openTween->enabled()) PlayDoorSound(AudioList::DoorOpen);
    Swing(opened);
}

void DoorController::Swing(bool opened) {
    const float openTime = LevelController::instance()->levelData->doorOpenTime;
    if (!opened) {
        // With a doorOpenTime of 1 s the door closes in 0.3 s. The tween's end angle is left
        // alone, so the leaf returns the way it came.
        openTween->duration = openTime * DoorClosingShare;
        openTween->PlayReverse();
        return;
    }
    openTween->duration = openTime;
    // Worked out anew for each opening, because the next opener may stand on the other side.
    openTween->to.y = openTween->from.y + SwingAngle(*_door.lock());
    openTween->PlayForward();
}

void DoorController::OnSwingFinished() {
    const auto shown = _door.lock();
    // The tween also finishes after an opening, and the match may be ending by then; only a door
    // that is now closed goes on.
    if (!shown || shown->Disposed() || shown->level->Disposing() || shown->opened->value()) return;
    collider->enabled(true);
    PlayDoorSound(AudioList::DoorClose);
}

void DoorController::OnHit(Data::PlayerObject* player) {
    if (!IsNewBlow()) return;
    if (!_broken) {
        rigidBody->isKinematic = false;
        collider->enabled(true);
        // The flag is read when the delay ends, not now: if the door breaks within these 0.2 s,
        // its body stays dynamic and the flight isn't cut short.
        Engine::CallLater(this, DoorSettleTime, [this] { rigidBody->isKinematic = !_broken; });
        SpawnDust((player->position.value() - _door.lock()->GetPosition()).ToScene());
        Shake();
    }
    PlayDoorSound(AudioList::DoorHit);
}

void DoorController::OnBroken(std::int16_t direction) {
    const Engine::Vector3 impulse = Tools::Point::FromAngle(direction).SetLength(DoorBreakImpulse).ToScene();
    _broken = true;
    rigidBody->isKinematic = false;
    rigidBody->AddImpulse(impulse);
    SpawnDust(-impulse);

    collider->enabled(false);
    collider->object()->layer(Engine::Layers::Number("BrokenDoors"));
    Engine::CallLater(this, DoorSettleTime, [this] { collider->enabled(true); });
    PlayDoorSound(AudioList::DoorBreak);
}

void DoorController::OnTouch() {
    if (_broken) PlayDoorSound(AudioList::DoorCollide);
}

float DoorController::SwingAngle(const Data::Door& shown) const {
    const auto hinge = Tools::Point::FromScene(openTween->transform().position());
    const Tools::Point opener = shown.level->GetTarget(shown.opener.value())->GetPosition();
    const Engine::Vector3 scale = transform().localScale();
    // Only the sign matters. With a scale of (1, 1, 1) a negative side gives 90 degrees, and zero
    // or a positive one gives -90. Mirroring x or z alone flips the result, while mirroring both
    // cancels out.
    const float side = Tools::Point::Cross(shown.GetPosition() - hinge, opener - hinge) * scale.y;
    return (side < 0 ? SwingDegrees : -SwingDegrees) * std::copysign(1.f, scale.x * scale.z);
}

void DoorController::Shake() {
    Engine::Random& random = Tools::Extensions::SharedRandom();
    Engine::Quaternion rotation = transform().rotation();
    for (float* const component : {&rotation.x, &rotation.y, &rotation.z})
        *component += (static_cast<float>(random.NextDouble()) - 0.5f) * DoorShakeRange;
    // Changing x, y and z separately breaks the unit length that a rotation needs, so it is
    // restored here.
    transform().rotation(rotation.Normalized());
}

void DoorController::SpawnDust(Engine::Vector3 direction) const {
    const auto dust = UI::PrefabObject::InstantiatePrefab("effect_Dust");
    if (!dust) return;
    dust->transform().position(transform().position());
    // The effect faces against `direction`. A hit passes the way to the player and a break the
    // reversed impulse, so in both cases it faces away from the blow.
    dust->transform().LookAt(transform().position() - direction);
    dust->active(true);
}

void DoorController::PlayDoorSound(std::string_view pattern) const {
    PlaySound(Engine::Format(pattern, DoorTypeNames.at(static_cast<std::size_t>(type)).first));
}

} // namespace GameCore
