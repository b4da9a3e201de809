/*
 * Turns a player's simulated state and actions into animator parameters and animation states for
 * one model. `Init` stores the player and subscribes to two groups of streams: the condition,
 * which sets parameters even on an inactive model, and the actions, which mostly end in `Play`.
 * For a survivor `Play` also raises the `busy` flag, and a routine lowers it again when the
 * animator moves on. The maniac and the survivors share this class, and several handlers branch on
 * which of them is shown.
 */
#include "app/match/views/AnimationController.h"

#include "app/match/scene/LevelController.h"
#include "app/match/views/ModelSounds.h"
#include "app/match/views/MoveController.h"
#include "app/match/views/ShownState.h"
#include "app/match/views/StepController.h"
#include "app/match/views/ThrowController.h"
#include "app/match/views/ViewsController.h"
#include "engine/core/text/Format.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/operators/BindHistoric.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/world/Level.h"

namespace GameCore {

using Data::PlayerActivity;
using Data::PlayerState;
using Multiplayer::HitResultTypes;

const Engine::FieldTable AnimationController::fields =
    Engine::Describe<AnimationController>("AnimationController")
        .Field("animator", &AnimationController::animator)
        .Field("body", &AnimationController::body)
        .Field("head", &AnimationController::head)
        .Field("footLeft", &AnimationController::footLeft)
        .Field("footRight", &AnimationController::footRight)
        .Field("handThrow", &AnimationController::handThrow)
        .Field("pelvis", &AnimationController::pelvis)
        .Field("wounds", &AnimationController::wounds)
        .Field("stars", &AnimationController::stars);

Engine::Handle<AnimationController> AnimationController::Of(const Data::GameInstance& character) {
    const auto view = LevelController::GetMoveController(character.instanceId);
    // Only the view itself is checked. A view that is found must already have its views controller
    // and a current view.
    return view ? view->viewsController->CurrentView()->animationController : nullptr;
}

Engine::Handle<Engine::SceneObject> AnimationController::GetHead(const Data::GameInstance& character) {
    const auto model = Of(character);
    return model ? model->head : nullptr;
}

void AnimationController::Init(Data::PlayerObject& shown) {
    // Must come first, because both Follow methods read the player from this field.
    playerObject = &shown;
    FollowCondition();
    FollowActions();
    object()->Add<ModelSounds>(shown);
    animator->object()->Add<StepController>(this, shown);
    animator->object()->Add<ThrowController>(shown);
}

Engine::Vector3 AnimationController::SimulatedPlaceOf(const Engine::SceneObject& part) const {
    // To subtract the way aside would leave a rounding error, and the match could take another course.
    Engine::Transform& figure = animator->transform();
    // The figure is put at its parent's origin just long enough to read the part's world position,
    // then put back. Nothing may draw or wait in between, or the jump would show. This matters
    // only for parts that hang below the animator's object.
    const Engine::Vector3 aside = figure.localPosition();
    figure.localPosition({});
    const Engine::Vector3 place = part.transform().position();
    figure.localPosition(aside);
    return place;
}

void AnimationController::PlayDeadAnim() {
    if (animator->currentState() != "Death") Play("Death");
}

// The lambdas here and in `FollowActions` hold a bare `this`. That works because `onDestroy`
// disposes `tails`, which ends the subscriptions along with the component.
void AnimationController::FollowCondition() {
    Data::PlayerObject& player = *playerObject;
    player.speedStream.Listen([this](float speed) { OnChangeSpeed(speed); }).AddTo(*tails);
    player.abilitySpeed.Bind([this](float speed) { animator->SetFloat("abilitySpeed", speed); })
        .AddTo(*tails);
    const auto onState = [this](PlayerState previous, PlayerState current) {
        OnChangeState(previous, current);
    };
    // This follows the shown state rather than the player's `state` itself, and delivers the
    // previous value with the current one, as the animator has a parameter for each.
    BindHistoric(ShownState(player), onState).AddTo(*tails);
    if (player.IsManiac())
        player.stunned.ListenUpdates([this](bool stunned) { OnStunned(stunned); }).AddTo(*tails);
    else
        player.activity.Bind([this](PlayerActivity activity) { OnChangeActivity(activity); }).AddTo(*tails);
}

void AnimationController::FollowActions() {
    Data::PlayerObject& player = *playerObject;
    player.attackStream.Listen([this](Data::GameInstance* target) { OnAttack(target); }).AddTo(*tails);
    player.damageStream.Listen([this](Data::DamageType) { OnHit(); }).AddTo(*tails);
    player.specialActionStream.Listen([this](const std::string& action) { Play(action); }).AddTo(*tails);
    if (player.IsManiac())
        player.successAttack.Listen([this](HitResultTypes result) { OnSuccessAttack(result); }).AddTo(*tails);
}

void AnimationController::OnChangeState(PlayerState previous, PlayerState current) {
    using enum PlayerState;
    // The animator receives the enum's numbers, so reordering `PlayerState` would silently change
    // which transitions its conditions select. The same holds for `PlayerActivity` below.
    animator->SetInteger("previousState", static_cast<int>(previous));
    animator->SetInteger("state", static_cast<int>(current));
    if (playerObject->IsManiac()) return;
    wounds->active(current == Adrenaline || current == Wounded || current == Stunned);
    if (current == Stunned) Play("Fall");
}

void AnimationController::OnChangeActivity(PlayerActivity activity) {
    animator->SetInteger("activity", static_cast<int>(activity));
}

void AnimationController::OnChangeSpeed(float speed) {
    constexpr float speedMultiplyer = 1.2f;
    // A stunned or dead player must not walk on the spot, so its speed is shown as 0. Otherwise a
    // speed of 2 is passed on as 2.4.
    const bool isDown = playerObject->stunned.value() || playerObject->isDead->value();
    animator->SetFloat("speed", isDown ? 0 : speedMultiplyer * speed);
}

void AnimationController::OnAttack(const Data::GameInstance* target) {
    // A blow at nothing, or at something that isn't a player, is a slam. Against a player, only
    // the maniac has attack animations; a drawn 1 gives "Attack01".
    if (!target || !target->IsPlayer())
        Play("Slam");
    else if (active() && playerObject->IsManiac())
        Play(Engine::Format("Attack0{0}", playerObject->level->random.GetRandomFromRange(1, 3)));
}

void AnimationController::OnSuccessAttack(HitResultTypes result) {
    const bool landed = result == HitResultTypes::SuccessNormal || result == HitResultTypes::SuccessCritical;
    // Every result other than the two successes counts as a miss. The trigger doesn't go through
    // `Play`, so the check for an active model is made here.
    if (active()) animator->SetTrigger(landed ? "hitSuccess" : "hitMiss");
}

void AnimationController::OnStunned(bool stunned) {
    animator->SetBool("stunned", stunned);
    stars->active(stunned);
}

void AnimationController::OnHit() {
    // A hit that leaves the player stunned or dead breaks off the shown activity. Only the
    // animator's parameter is reset; the player's own `activity` stays untouched.
    if (playerObject->CheckState(PlayerState::Stunned, PlayerState::Dead))
        OnChangeActivity(PlayerActivity::Idle);
}

void AnimationController::Play(std::string_view state) {
    if (!active()) return;
    animator->Play(state);
    // The maniac never gets the `busy` flag, so no routine has to clear it.
    if (playerObject->IsManiac()) return;
    animator->SetBool("busy", true);
    Engine::Start(this, WaitForAnimationEnd());
}

Engine::Routine AnimationController::WaitForAnimationEnd() {
    // The end is recognised by the animator's next transition, not by the length of a clip. If a
    // second action starts before that, two routines wait for the same transition, and both then
    // write false.
    while (!animator->inTransition()) {
        co_yield Engine::NextFrame{};
    }
    animator->SetBool("busy", false);
}

} // namespace GameCore
