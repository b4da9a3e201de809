/*
 * Shows one simulation gate, with sounds chosen by the gate's type. gate() subscribes the
 * reactions, and opening runs through SwingOpen, whether the gate opens during play or is already
 * open when bound. SwingOpen frees the path graph at once, starts the animation, and lets the
 * survivors through only when most of it has played.
 */
#include "app/match/objects/GateController.h"

#include "app/match/scene/LevelController.h"
#include "app/match/views/MoveController.h"
#include "app/match/views/ViewsController.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/physics/Collider.h"
#include "engine/scene/templates/Describe.h"
#include "simulation/objects/Gate.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore {
namespace {

constexpr float GateClipSeconds = 10;
constexpr float PassableAfterShare = 0.8f;

struct GateSounds {
    std::string_view hit, broken, open, unlock;
};

GateSounds SoundsOf(GateType type) {
    using namespace AudioList;
    if (type == GateType::Village)
        return {GateHitVillage, GateBreakVillage, GateOpenVillage, GateUnlockVillage};
    // Bunker sounds serve as the default for every type other than Village.
    return {GateHitBunker, GateBreakBunker, GateOpenBunker, GateUnlockBunker};
}

} // namespace

const Engine::FieldTable GateController::fields =
    Engine::Describe<GateController>("GateController")
        .Extends(MapObjectController::fields)
        .Field(
            "gateType",
            &GateController::gateType,
            {{"Bunker", GateType::Bunker}, {"Village", GateType::Village}})
        .Field("duration", &GateController::duration)
        .Field("collider", &GateController::collider)
        .Field("animator", &GateController::animator);

void GateController::gate(Data::Gate& v) {
    AdoptSpawnPoint(v);
    v.hitStream.Listen(WhileAlive(&GateController::OnHit)).AddTo(v.tails);
    v.openProgress.ListenUpdates(WhileAlive(&GateController::OnProgress)).AddTo(v.tails);
    v.opened->ListenUpdates(WhileAlive(&GateController::OnOpened)).AddTo(v.tails);
    // Calls SwingOpen rather than OnOpened, so a gate that was opened earlier makes no opening
    // sound.
    if (v.opened->value()) SwingOpen();
    v.opening.Bind(WhileAlive(&GateController::OnOpening)).AddTo(v.tails);
}

void GateController::DisableWalkability() { _graphUpdate.Block(*collider); }

void GateController::OnHit(Data::PlayerObject*) {
    if (IsNewBlow()) PlaySound(SoundsOf(gateType).hit);
}

void GateController::OnProgress(float progress) {
    // Updates above zero are silent; the sound belongs to progress that is back at zero or below.
    if (progress <= 0) PlaySound(SoundsOf(gateType).broken);
}

void GateController::OnOpening(bool opening) {
    unlockSound.Switch(opening, SoundsOf(gateType).unlock, object());
}

void GateController::OnOpened(bool opened) {
    if (!opened) return;
    SwingOpen();
    PlaySound(SoundsOf(gateType).open);
}

void GateController::SwingOpen() {
    EnableWalkability();
    // Fits the clip to the wanted time: with a duration of 3 the speed is 10 / 3, about 3.33, and
    // the 10 s clip ends after 3 s.
    animator->SetFloat("speed", GateClipSeconds / duration);
    animator->Play("Open");
    // With a duration of 3 the survivors can pass after 2.4 s, before the clip has ended.
    Engine::CallLater(this, Engine::Seconds{duration * PassableAfterShare}, [this] { DisableCollider(); });
}

void GateController::DisableCollider() const {
    const Data::Level* const level = LevelController::level();
    if (!level) return;
    // The collider itself stays enabled, since switching it off would let everyone through.
    // Survivors without a view at this moment are skipped.
    for (const Data::PlayerObject* survivor : level->survivors()) {
        if (const auto view = LevelController::GetMoveController(survivor->instanceId))
            view->viewsController->IgnoreCollision(collider);
    }
}

} // namespace GameCore
