/*
 * Runs the match screen from `Set` to `Reset`. `Set` clears what the last match left on the
 * screen, starts the parts and binds the connection display, whose subscriptions `tails` holds
 * until `Reset`. The exit button and the back action both lead to `AskToQuit`, which calls `Quit`
 * directly or from its dialog.
 */
#include "app/match/hud/UIMap.h"

#include "app/common/flow/PanelPool.h"
#include "app/common/flow/StateMachine.h"
#include "app/common/kit/MenuClick.h"
#include "app/common/kit/VarnickTweensAnimator.h"
#include "app/common/popups/dialogs/PopupManager.h"
#include "app/match/host/MultiplayerCarrier.h"
#include "app/match/hud/actions/PlayerStatusbarManager.h"
#include "app/match/hud/bottom/UIJoyStick.h"
#include "app/match/hud/bottom/UIMapBottomLine.h"
#include "app/match/hud/emotions/EmotionController.h"
#include "app/match/hud/feedback/FlashlightCameraEffect.h"
#include "app/match/hud/top/UIMapTopLine.h"
#include "app/match/lobby/UIPrepareToStart.h"
#include "app/match/scene/LevelController.h"
#include "engine/scene/RoutineRunner.h"
#include "engine/scene/templates/Describe.h"
#include "reactive/bindings/ReactiveUI.h"
#include "reactive/operators/Aggregates.h"
#include "simulation/match/PlayerRelay.h"
#include "simulation/players/PlayerObject.h"

namespace GameCore::UI {

using Varnick::Tools::VarnickTweensAnimator::PlayFormStart;
using Varnick::Tools::VarnickTweensAnimator::SetNull;

namespace {

/// The question threatens with a loss, which is then no longer possible.
Engine::Routine CloseOnceDecided(Guid question) {
    // Checks once per frame. If the player closes the dialog, the routine ends by itself; if the
    // match is decided first, it closes the dialog by its id.
    const auto popups = PopupManager::Instance();
    while (!LevelController::isDecided()) {
        if (!popups->PopupDialogIsDisplayed(PopupType::SimpleDialogOfQuitMatch)) co_return;
        co_yield Engine::NextFrame{};
    }
    popups->FindAndClosePopupDialog(question);
}

} // namespace

// clang-format off
const Engine::FieldTable UIMap::fields = Engine::Describe<UIMap>("UIMap")
    .Field("panelMain", &UIMap::panelMain)
    .Field("btnExit", &UIMap::btnExit)
    .Field("joystick", &UIMap::joystick)
    .Field("flashbang", &UIMap::flashbang)
    .Field("fadeout", &UIMap::fadeout)
    .Field("ping", &UIMap::ping)
    .Field("bigPing", &UIMap::bigPing)
    .Field("blackOut", &UIMap::blackOut)
    .Field("blockerUI", &UIMap::blockerUI);
// clang-format on

Engine::Handle<UIMap> UIMap::inst() {
    const auto pool = StateMachine::panelPool();
    return pool ? pool->Get<UIMap>() : nullptr;
}

void UIMap::onCreate() {
    OnMenuClick(btnExit, [this] { AskToQuit(); });
}

void UIMap::Set(Data::Role role) {
    flashbang->alpha(0);
    // Takes back the block that `Quit` may have left from an earlier match, just as `fadeout` is
    // rewound after `TweenLight`.
    blockerUI->active(false);
    SetNull(fadeout);
    PlayFormStart(blackOut);
    panelMain->object()->active(true);
    PlayFormStart(panelMain);

    UIMapTopLine::inst()->Init();
    UIMapBottomLine::inst()->Init(role == Data::Role::Survivor);
    joystick->Reset();
    BindConnection();
}

void UIMap::BindConnection() {
    // Needs the local player to exist, as neither it nor its relay is checked.
    const auto& relay = *LevelController::me()->playerRelay;
    SetContent(ping, "Ping: {0}", relay.RTT).AddTo(tails);
    // Shows the warning if either source reports trouble. Reading the carrier's cell requires an
    // open connection.
    SetActive(bigPing, MergeAnyTrue(relay.badConnection, MultiplayerCarrier::instance()->badConnection()))
        .AddTo(tails);
}

void UIMap::Reset() {
    // Without this, the next `Set` would add its bindings to those of the finished match.
    tails.Dispose();
    UIMapTopLine::inst()->Reset();
    UIMapBottomLine::inst()->Reset();
    EmotionController::inst()->Clear();
    PlayerStatusbarManager::inst()->Reset();
    FlashlightCameraEffect::inst()->Reset();
}

void UIMap::HideControls() { panelMain->object()->active(false); }

void UIMap::Quit() {
    if (!LevelController::me()) return; // the match has ended behind the dialog
    blockerUI->active(true);
    LevelController::instance()->Quit();
}

void UIMap::TweenLight(float duration) {
    // Set before the tween is played, and it stays on the tween afterwards.
    fadeout->duration = duration;
    PlayFormStart(fadeout);
}

void UIMap::TweenReloadAnimation() { SetNull(blackOut); }

void UIMap::BackButtonAction() {
    // Before the start there is no match to quit, so the back action is ignored.
    if (UIPrepareToStart::instance()->isGameStart()) AskToQuit();
}

void UIMap::AskToQuit() {
    // A decided match can't be lost any more, so this skips the question.
    if (LevelController::isDecided()) return Quit();
    const auto quit = [hud = Engine::Handle<UIMap>(this)] { hud->Quit(); };
    const auto question = PopupManager::Instance()->InitializeSimpleDialog(
        PopupType::SimpleDialogOfQuitMatch, {.actions = {{ButtonType::ButtonNegative, quit}}});
    // Without an id there is no dialog to watch.
    if (question) Engine::Start(this, CloseOnceDecided(*question));
}

} // namespace GameCore::UI
