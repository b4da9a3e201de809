/*
 * Adds to the local player's view what other players' views don't get from here: the camera that
 * follows it, footprints, hit results and messages. `InitLocalCharacter` runs the steps in turn on
 * a view that already has its player. The camera's subscription goes into the view's `tails`, the
 * others into the collector that the caller passes in. `LeavesFootprint` holds the rules for who
 * sees which trail, and the footprint filter here relies on it.
 */
#include "app/common/popups/dialogs/UIDialogs.h"
#include "app/common/text/UII2Localize.h"
#include "app/match/hud/UIMap.h"
#include "app/match/hud/feedback/UIMapImageAnimationCriticalHit.h"
#include "app/match/hud/feedback/UIMapNumericAnimationExp.h"
#include "app/match/hud/feedback/UIMapNumericAnimationHit.h"
#include "app/match/scene/LevelBehaviour.h"
#include "app/match/scene/LevelController.h"
#include "app/match/scene/camera/CameraController.h"
#include "app/match/scene/camera/CameraOpacity.h"
#include "app/match/scene/camera/ColorAnimation.h"
#include "app/match/scene/setup/MatchSetUp.h"
#include "app/match/views/MoveController.h"
#include "app/match/views/Steps.h"
#include "simulation/gameplay/effects/PlayerEffects.h"
#include "simulation/gameplay/effects/SpeedEffects.h"
#include "simulation/players/PlayerObject.h"
#include "simulation/players/Step.h"
#include "simulation/properties/PlayerProperties.h"
#include "simulation/world/Level.h"

namespace GameCore::MatchSetUp {
namespace {

using Data::PlayerState;

constexpr float EscapeFadeSeconds = 2;

void FollowWithCamera(CameraController& rig, const LevelController::View& view) {
    // The camera returns to the player on Normal or Wounded, for instance after a state in which
    // it showed something else. Other states leave it as it is. The rig is captured by reference,
    // so it must outlive this subscription.
    const auto showAgain = [&rig, view](PlayerState state) {
        if (state == PlayerState::Normal || state == PlayerState::Wounded) rig.ShowPlayer(view);
    };
    view->playerObject()->state.Bind(showAgain).AddTo(view->tails);
    view->object()->Add<CameraOpacity>();
}

void ShowFootprints(LevelController& driver, Data::PlayerObject& me, IConnectionCollector& tails) {
    // A foot contact takes two stages: `filter` hears the steps of all players from the driver and
    // adds the accepted ones to `me`, and `draw` hears what is added there and makes the mark.
    // Drawing is connected first, so it misses none that the filter lets through.
    const auto draw = [marks = driver.levelData->steps](const std::shared_ptr<Data::Step>& step) {
        marks->CreateStep(step);
    };
    me.steps.addStream.Listen(draw).AddTo(tails);

    const auto filter = [&me](const std::shared_ptr<Data::Step>& step) {
        if (!LeavesFootprint(*step, me)) return;
        // The lifetime comes from the walker's property, not the viewer's. If it is zero or less,
        // the step is dropped and no mark appears.
        step->time = step->player->playerProperties->steps()->value();
        if (step->time > 0) me.AddStep(step);
    };
    driver.steps.Listen(filter).AddTo(tails);
}

void ShowHitResults(Data::PlayerObject& me, IConnectionCollector& tails) {
    // The maniac hears the results of its own attacks, a survivor those of attacks on it. So the
    // same dodge is good news for the survivor and bad news for the maniac. Results other than a
    // critical hit or a dodge show nothing here.
    const auto show = [isGood = !me.IsManiac()](Multiplayer::HitResultTypes result) {
        if (result == Multiplayer::HitResultTypes::SuccessCritical)
            UI::UIMapImageAnimationCriticalHit::inst()->Init();
        if (result == Multiplayer::HitResultTypes::MissDodge)
            UI::UIMapNumericAnimationHit::inst()->Init(
                UI::UII2Localize::GetLocalization("Map_HitResult_Miss"), isGood);
    };
    (me.IsManiac() ? me.successAttack : me.attackedStream).Listen(show).AddTo(tails);
}

void ShowNews(Data::PlayerObject& me, IConnectionCollector& tails) {
    const auto fadeOut = [](bool isEscaped) {
        if (isEscaped) UI::UIMap::inst()->TweenLight(EscapeFadeSeconds);
    };
    me.isEscaped->ListenUpdates(fadeOut).AddTo(tails);
    me.messagesStream
        .Listen([](const std::string& text) { UI::UIDialogs::Instance()->AddMessageToList(text); })
        .AddTo(tails);
    me.expStream.Listen([](std::int32_t gain) { UI::UIMapNumericAnimationExp::inst()->Init(gain); })
        .AddTo(tails);
}

} // namespace

void InitLocalCharacter(
    LevelController& driver, const Engine::Handle<MoveController>& view, IConnectionCollector& tails) {
    Data::PlayerObject& me = *view->playerObject();
    FollowWithCamera(*driver.cameraController, view);
    if (!me.IsManiac()) view->object()->Add<ColorAnimation>();
    ShowFootprints(driver, me, tails);
    ShowHitResults(me, tails);
    ShowNews(me, tails);
    for (const auto& effect : *me.playerEffects) view->CheckEffect(*effect);
}

bool LeavesFootprint(const Data::Step& step, const Data::PlayerObject& viewer) {
    using namespace Common::Game::Effects;
    const Data::PlayerObject& walker = *step.player;
    // Steps nearer to the maniac's spawn than the limit leave no trace for any viewer; one at
    // exactly the limit still can.
    if (step.Distance(viewer.level->maniacSpawn()->position) < Data::Level::noStepsDistance) return false;
    if (walker.playerEffects->HasEffect<AdrenalineEffect>() ||
        walker.playerEffects->HasEffect<EnergyDrinkEffect>())
        return false;
    // The maniac's view goes by the walker's present state. A survivor sees only its own trail,
    // and there the state stored in the step decides, so a step made while wounded counts even if
    // the player has since been healed.
    if (viewer.IsManiac()) return walker.CheckState(PlayerState::Normal, PlayerState::Wounded);
    return &walker == &viewer && step.state == PlayerState::Wounded;
}

} // namespace GameCore::MatchSetUp
