/*
 * Shows one simulation cage, from its swinging door to the sounds of locking, breaking and
 * capture. cage() subscribes the handlers and leaves the subscriptions in the cage's own tails.
 * The lock has two handlers: ShowLocked sets the collider and the door, and OnLockChanged adds the
 * sound.
 */
#include "app/match/objects/CageController.h"

#include "app/common/audio/AudioList.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "config/CharacterData.h"
#include "engine/scene/physics/Collider.h"
#include "engine/scene/templates/Describe.h"
#include "engine/widgets/tweens/Tweens.h"
#include "simulation/objects/Cage.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore {

// clang-format off
const Engine::FieldTable CageController::fields = Engine::Describe<CageController>("CageController")
    .Extends(MapObjectController::fields)
    .Field("TR", &CageController::TR)
    .Field("collider", &CageController::collider);
// clang-format on

void CageController::cage(Data::Cage& v) {
    AdoptSpawnPoint(v);
    v.locked.Bind(WhileAlive(&CageController::ShowLocked)).AddTo(v.tails);
    v.locked.ListenUpdates(WhileAlive(&CageController::OnLockChanged)).AddTo(v.tails);
    v.opening.Bind(WhileAlive(&CageController::OnOpening)).AddTo(v.tails);
    v.LockedPlayer.ListenUpdates(WhileAlive(&CageController::OnPrisonerChanged)).AddTo(v.tails);
}

void CageController::DisableWalkability() { _graphUpdate.Block(*collider); }

void CageController::ShowLocked(bool locked) {
    collider->enabled(locked);
    // The tween runs from shut to open, so locking plays it from its end and unlocking from its
    // start.
    if (locked)
        Varnick::Tools::VarnickTweensAnimator::PlayFormEnd(TR);
    else
        Varnick::Tools::VarnickTweensAnimator::PlayFormStart(TR);
}

void CageController::OnLockChanged(bool locked) {
    PlaySound(locked ? AudioList::CageClose : AudioList::CageOpen);
}

void CageController::OnOpening(bool opening) { breakSound.Switch(opening, AudioList::CageBreak, object()); }

void CageController::OnPrisonerChanged(Data::PlayerObject* prisoner) {
    // A cage that loses its prisoner reports null, which makes no sound.
    if (!prisoner) return;
    PlaySound(prisoner->data().isWoman() ? AudioList::GamePlayerCaughtWoman : AudioList::GamePlayerCaughtMan);
}

} // namespace GameCore
