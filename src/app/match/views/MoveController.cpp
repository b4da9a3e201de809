/*
 * Keeps a character in the scene in step with its simulated player. `Init` must run first, as it
 * sets the player and creates the components that `Ready` and its helpers use; `Ready` then binds
 * movement, effects, visibility and model to the player's cells and streams. Rotation arrives as a
 * target that `onFrame` eases towards, while position is corrected only after a jump or a
 * noticeable drift. The connections in `tails` capture this object and end in `onDestroy`.
 */
#include "app/match/views/MoveController.h"

#include "app/common/prefabs/PrefabObject.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/effects/ParticleEffect.h"
#include "app/match/hud/feedback/FlashlightCameraEffect.h"
#include "app/match/hud/feedback/UIMapEffectsIcons.h"
#include "app/match/hud/feedback/UIMapNumericAnimation.h"
#include "app/match/scene/GeomUtils.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/TransparentObject.h"
#include "app/match/views/AnimationController.h"
#include "app/match/views/CharacterDebugInfo.h"
#include "app/match/views/CharacterSounds.h"
#include "app/match/views/ViewsController.h"
#include "engine/core/math/Mathf.h"
#include "engine/core/time/FrameClock.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/animation/Animator.h"
#include "engine/scene/physics/CapsuleController.h"
#include "reactive/operators/Merge.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/StealthEffects.h"
#include "simulation/gameplay/movement/PlayerMovement.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/properties/PlayerProperties.h"

#include <algorithm>

namespace GameCore {
namespace {

constexpr float speedRotation = 7;
constexpr float GreatestDrift = 0.5f;
constexpr float InvisibleAlpha = 0.2f;
constexpr Engine::Seconds TimeToVanish{3};
constexpr std::string_view TeleportCloud = "DarkCloudPlayerTeleportation";

} // namespace

void MoveController::Init(
    Data::PlayerObject& shown,
    Data::CharacterViewTypes defaultView,
    std::span<const Data::CharacterViewTypes> otherViews) {
    player = &shown;
    transparentObject = object()->Add<TransparentObject>();
    viewsController = object()->Add<ViewsController>();
    viewsController->Init(this, defaultView, otherViews);
    // The character gets its place now, because later positions come only with a forced update or
    // a drift.
    PlaceAt(player->playerMovement->localPosition().value());
}

void MoveController::Ready() {
    if (player == LevelController::me()) ShowOnHud();
    FollowMovement();
    object()->Add<CharacterSounds>(*player);
    ShowEffects();
    FollowVisibility();
    FollowModel();
    AfterInit();
    viewsController->ChangeLayer(Engine::Layers::Number(player->IsBot() ? "Bot" : "Character"));
    if (player == LevelController::me()) object()->Add<CharacterDebugInfo>(*player);
}

void MoveController::CheckEffect(Common::Game::Effects::BaseEffect& effect) {
    // While the effect isn't shown, the icons get 1 in place of its progress: 0.3 is passed on as
    // 0.3 when shown and as 1 when hidden. The lambda below keeps a reference, so the effect must
    // outlive the connections in `tails`.
    const auto progress =
        Merge(effect.IsShown(), effect.progress, [](bool shown, float value) { return shown ? value : 1; });
    progress->Bind([&effect](float value) { UI::UIMapEffectsIcons::inst()->Show(effect, value); })
        .AddTo(tails);
}

Data::PlayerData* MoveController::playerData() const { return player->playerData(); }

// The answer changes with the current view, so ask again after a morph and don't keep the handle.
Engine::Handle<Engine::SceneObject> MoveController::figure() const {
    return viewsController->CurrentView()->animationController->animator->object();
}

void MoveController::onFrame() {
    Turn();
    // The turn above needs only this object's own fields and may finish after death or disposal.
    // The drift is read from the player, hence the test for disposal, which must come first.
    if (!player->Disposed() && player->isAlive->value()) SnapIfDrifted();
}

void MoveController::onDestroy() { tails.Dispose(); }

void MoveController::ShowOnHud() {
    const auto showResult = [](bool freed) {
        const auto term = freed ? "UIMapNumericAnimation_luck" : "UIMapNumericAnimation_FAILURE";
        UI::UIMapNumericAnimation::inst()->Init(UI::UII2Localize::GetLocalization(term), 50, {}, freed, true);
    };
    player->freeSelfResultStream.Listen(showResult).AddTo(tails);
    if (player->IsManiac()) UI::FlashlightCameraEffect::inst()->Init(*player);
}

void MoveController::FollowMovement() {
    auto& movement = *player->playerMovement;
    movement.localRotation().Bind([this](std::int16_t facing) { Face(facing); }).AddTo(tails);
    // A forced position is taken over at once, even if it lies within the drift that
    // `SnapIfDrifted` would tolerate.
    movement.forceUpdate.Listen([this](Tools::Point position) { PlaceAt(position); }).AddTo(tails);
}

void MoveController::ShowEffects() {
    const auto showTeleport = [this](float progress) {
        ParticleEffect::SetEffectState(object(), TeleportCloud, progress > 0);
        if (progress <= 0) ParticleEffect::EffectForceDisable(object(), TeleportCloud);
    };
    const auto showDamage = [this](Data::DamageType damage) {
        // Any damage other than blood shows as poison. The figure is asked for at each hit, so the
        // prefab lands on the model worn at that moment, wherever `SideBySide` has moved it.
        UI::PrefabObject::InstantiatePrefab(damage == Data::DamageType::Blood ? "Blood" : "Poison", figure());
    };
    player->teleportProgress.ListenUpdates(showTeleport).AddTo(tails);
    player->damageStream.Listen(showDamage).AddTo(tails);
}

void MoveController::FollowVisibility() {
    const auto invisibility = player->playerProperties->invisibility();
    invisibility->Bind([this](bool invisible) { OnInvisibility(invisible); }).AddTo(tails);
    // A local player's position needs no discovering, so its alpha is set by `OnInvisibility`
    // alone.
    if (player->isLocal) return;

    const auto fade = [this, invisibility](bool known) {
        // Both this and `OnInvisibility` write the target alpha, and the later call wins.
        // Invisibility is therefore read afresh here: learning the position of an invisible player
        // must not make it opaque.
        transparentObject->targetAlpha = known && !invisibility->value() ? 1 : 0;
    };
    player->playerMovement->KnowPosition().Bind(fade).AddTo(tails);
}

void MoveController::FollowModel() {
    const auto vanish = [this](bool escaped) {
        if (!escaped) return;
        // The model is picked at the moment of escape, so a change of view within the three
        // seconds doesn't alter which one is hidden.
        Engine::CallLater(
            this, TimeToVanish, [model = viewsController->CurrentView()->model] { model->active(false); });
    };
    player->isEscaped->Bind(vanish).AddTo(tails);

    auto* const mask = player->playerEffects->GetEffect<Common::Game::Effects::AncientMaskEffect>();
    // The character to turn into is read when the mask's activity changes, not when this is bound.
    mask->active()->Bind([this, mask](bool worn) { OnMorph(worn, mask->charaId.value()); }).AddTo(tails);
}

void MoveController::PlaceAt(Tools::Point position) {
    // Only the height is taken from the path graph: a cage's floor isn't walkable.
    transform().position(GeomUtils::HeightRaycast(position, position));
}

void MoveController::Face(float facing) {
    // Up to a target of 70 degrees the coefficient is 7; beyond that it is a tenth of the target.
    // A facing of -30 gives a target of 60 and a coefficient of 7, a facing of 0 gives 90 and 9,
    // and a facing of 180 gives 270 and 27.
    currentRotationAngle = facing + 90;
    speedCoefficient = speedRotation * std::max(currentRotationAngle / (speedRotation * 10), 1.f);
}

void MoveController::Turn() {
    Engine::Vector3 angles = transform().localEulerAngles();
    // Each frame closes a share of the angle that is left, so the turn slows down towards its end.
    // With a coefficient of 9 and a frame of 1/60 second the share is 0.15: of 90 degrees, 13.5
    // are turned.
    angles.y =
        Engine::Mathf::LerpAngle(angles.y, currentRotationAngle, speedCoefficient * clock().frameTime());
    transform().localEulerAngles(angles);
}

void MoveController::SnapIfDrifted() {
    const Tools::Point simulated = player->playerMovement->localPosition().value();
    if (simulated.Distance(viewsController->Position()) <= GreatestDrift) return;
    // The capsule may have moved away from its parent. Its offset has to go before the parent is
    // placed, or the character would end up beside the simulated position by that same offset.
    viewsController->CurrentView()->capsule->transform().localPosition({});
    PlaceAt(simulated);
}

void MoveController::OnInvisibility(bool invisible) {
    viewsController->SetPhysicalLayer(Engine::Layers::Number(invisible ? "InvisibleCharacter" : "Character"));
    // Bodies of an invisible player stay visible to the own side, as a faint figure with the alpha
    // set below; the other side sees none.
    viewsController->ShowBodies(!invisible || player->IsManiac() == LevelController::me()->IsManiac());
    // `SideBySide` takes a target of exactly 1 as the sign that a character is in plain sight, so
    // full visibility must stay exactly 1.
    transparentObject->targetAlpha = invisible ? InvisibleAlpha : 1;
}

void MoveController::OnMorph(bool morph, std::int32_t charId) {
    // When the mask comes off, `charId` is ignored and the default look returns.
    viewsController->ChangeView(
        morph ? Data::ViewTypeExt::ToCharacterViewType(charId) : viewsController->DefaultViewType());
}

} // namespace GameCore
